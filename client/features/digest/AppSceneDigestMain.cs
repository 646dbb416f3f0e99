using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>The show: two minutes on stage, and what they bring.</summary>
public sealed class AppSceneDigestMain() : AppScene<AppSceneDigestMain>(TagName, FixedStringAppCategory.ID.DigestMain)
{
    public const string TagName = "DigestMain";

    public static void Open(DigestData.Info info, DigestData.GuestInfo guest, ItemEventInfoRootObject? clear, ItemEventInfoRootObject? firstClear) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Game, ("digestInfo", info), ("guestPlayerInfo", guest), ("performanceClear", clear), ("performanceFirstClear", firstClear));

    public override IEnumerator DownloadResource() { yield break; }
    public override IEnumerator Init() { yield break; }
}
