/*
 * Checks the lists of files that SysDownload asks for, without downloading anything. A test writes
 * its rows into SysUser or SysMaster, then passes a SysDownload call to GetRequestedPaths, which
 * puts a recording proxy in place of the asset manager while the call runs. The paths come back in
 * the order they were asked for, so the assertions cover order as well as content. The rows stay
 * in the shared game afterwards, so a test sets what it relies on itself.
 */
using System.Reflection;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;

namespace Quorel.Tests.Assets;

/// <summary>
/// Tests which files are downloaded before screens and dialogs open, with a few rows of the tests' own in place of the
/// server's.
/// </summary>
[Collection("scene")]
public sealed class DownloadListTests : IClassFixture<SharedGame>
{
    const int EventId = 9001;
    static readonly Tag s_ownTag = new("Me");

    /// <summary>
    /// An asset manager that records the paths it is asked for. Paths asked for under another tag than the test's have
    /// that tag in front.
    /// </summary>
    public class RecordingAssetManager : DispatchProxy
    {
        public List<string> Paths { get; } = [];

        /// <summary>
        /// Calls to the proxy's interface methods arrive here. Download is noted down; the others
        /// have no effect.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            if (method!.Name == nameof(IAppAssetManager.Download))
            {
                var (path, tag) = ((string)arguments![0]!, (Tag)arguments[1]!);
                Paths.Add(tag == s_ownTag ? path : $"{tag}: {path}");
            }
            // A null can't be unboxed to a value type, so such methods return that type's default,
            // for example false for a bool.
            return method.ReturnType.IsValueType && method.ReturnType != typeof(void)
                ? Activator.CreateInstance(method.ReturnType)
                : null;
        }
    }

    /// <summary>
    /// The finally block puts the usual manager back even when the download throws, because later
    /// tests use the same static property.
    /// </summary>
    static string[] GetRequestedPaths(Action<Tag> download)
    {
        var usualManager = AppResourceManager.AssetManager;
        var recordingManager = DispatchProxy.Create<IAppAssetManager, RecordingAssetManager>();
        AppResourceManager.AssetManager = recordingManager;
        try { download(s_ownTag); }
        finally { AppResourceManager.AssetManager = usualManager; }
        return [.. ((RecordingAssetManager)(object)recordingManager).Paths];
    }

    public DownloadListTests(SharedGame shared) => shared.EnsureStarted();

    [Fact]
    public void Who_owns_nothing_needs_no_icons()
    {
        // The cheers icon is requested under SysDownload's own tag, hence its prefix.
        const string emptyIcon = "Img/Item01/Item01_000.png", itemIcon = "Img/Item01/Item01_004.png",
            cheersIcon = "SysDownload: Img/Item01/Item01_097.png";
        SysUser.User.u_item = [];
        SysUser.User.u_card_album = [];
        Assert.Equal([emptyIcon], GetRequestedPaths(SysDownload.UserItems));
        Assert.Empty(GetRequestedPaths(SysDownload.UserAlbum));

        SysUser.User.u_item = [new() { item_id = (int)Sys.ItemID.Limit_Onigiri }];
        string[] iconsOfCurrencies =
            ["Img/Item01/Item01_001.png", "Img/Item01/Item01_002.png", "Img/Item01/Item01_003.png"];
        Assert.Equal([emptyIcon, itemIcon, .. iconsOfCurrencies, cheersIcon], GetRequestedPaths(SysDownload.UserItems));
    }

    [Fact]
    public void Points_show_their_first_reward_and_ranks_all()
    {
        static ItemEventInfoRootObject CreateRewardOfItems(params int?[] itemIds) =>
            new()
            {
                item_event_info = [.. itemIds.Select(static itemId => itemId == null
                    ? null! // the server may send gaps
                    : new ItemEventInfoObject { type = (int)Sys.ItemType.OthersItem, option_id = itemId })]
            };
        // Of these three rows only item 11 is expected: 12 is second in its reward, and the other
        // rows have no reward or an empty one.
        SysMaster.Instance.m_event_point_reward = [new() { event_id = EventId, reward = CreateRewardOfItems(11, 12) },
            new() { event_id = EventId }, new() { event_id = EventId, reward = CreateRewardOfItems() }];
        // Item 15 belongs to event 9002, so it must not appear.
        SysMaster.Instance.m_event_point_loop_reward =
            [new() { event_id = EventId, reward = CreateRewardOfItems(13, 14) },
                new() { event_id = EventId + 1, reward = CreateRewardOfItems(15) }];
        SysMaster.Instance.m_event_ranking_reward =
            [new() { event_id = EventId, reward = CreateRewardOfItems(16, null, 17) }];
        // Ranks contribute 16 and 17 and skip the gap between them.
        int[] shownItems = [11, 13, 16, 17];
        Assert.Equal(shownItems.Select(static itemId => $"Img/Item01/Item01_{itemId:000}.png"),
            GetRequestedPaths(tag => SysDownload.CreateGetEventRewardList(EventId, tag))
                .Where(static path => !path.StartsWith(SysDownload.TagName.Name)));
    }

    [Fact]
    public void Blank_paths_and_missing_places_ask_for_nothing()
    {
        // Of the three paths, only "a" is neither empty nor blank.
        Assert.Equal(["a"], GetRequestedPaths(tag => SysDownload.Download(["", "  ", "a"], tag)));
        Assert.Empty(GetRequestedPaths(tag => SysDownload.CreateDialogLessonPartner(EventId, lesson_id: 1, tag)));
    }
}
