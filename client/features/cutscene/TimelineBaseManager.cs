/*
 * Passes a feature's figures, tables and balloon links on to the services of the shared
 * TimelineManager, which it adds to its own object on awaking. The class itself keeps only the
 * tag; the services hold the rest. A table comes as loaded rows or as a path, and sounds and
 * voices can also be added in steps through an enumerator. SetTagName has to run first, because
 * each call hands over the tag of that moment and a later change doesn't reach back.
 */
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene;

/// <summary>
/// The base of a feature's manager of timelines, as <see cref="BaseReelManager{T}"/> is for sequences. All tables
/// belong to one tag, which must be set first.
/// </summary>
public abstract class TimelineBaseManager<T> : SingletonComponent<T> where T : TimelineBaseManager<T>
{
    protected Tag m_tagName;

    /// <summary>
    /// Null until a TimelineManager exists, so the methods that go through it throw if they are
    /// called before that.
    /// </summary>
    static TimelineManager Host => TimelineManager.Instance!;

    /// <summary>
    /// A subclass that overrides this must call the base method, because the TimelineManager added
    /// here creates the services in its own onAwake.
    /// </summary>
    protected override void onAwake() => Object.Add<TimelineManager>();

    public void SetTagName(Tag tagName) => m_tagName = tagName;
    /// <summary>
    /// Replaces the whole list of figures. Textures pair with objects by index up to the shorter
    /// list: with 3 objects and 2 textures, the third figure gets none set, nor does a figure whose
    /// texture is null.
    /// </summary>
    public void SetSdChrObject(IReadOnlyList<SceneObject?> objects, IReadOnlyList<Texture?>? textures = null) =>
        Host.SetSdChrScript(objects, textures, m_tagName);

    /// <summary>Brings the view nearer to the figures in upright windows.</summary>
    public StageView GetOrAddStageView() => Host.GetOrAddStageView();

    [ForPatches]
    public void SetParentObjs(IReadOnlyDictionary<SceneObject, List<SceneObject>?> map) => Host.Parent.Create(map);
    /// <summary>
    /// Does nothing when there is no TimelineManager, unlike the methods that use Host.
    /// </summary>
    [ForPatches] public void ResetParent() => TimelineManager.Instance?.Parent.Reset();
    public void SetLinkBalloon(SceneObject link) => Host.Message.SetLinkBalloon(link);
    [ForPatches] public void SetNarrationObj(SceneObject thing) => Host.Narration.SetNarrationObj(thing);

    public void AddSoundData(TimelineSoundAsset? rows, TimelineCueSoundBase table) =>
        Host.Sound.AddFromAsset(rows, table);
    [ForPatches] public void AddSoundData(string path, TimelineCueSoundBase table) =>
        Host.Sound.AddFromPath<TimelineSoundAsset>(path, table, m_tagName);
    /// <summary>
    /// The caller has to step the returned enumerator to its end for the table to be complete.
    /// </summary>
    [ForPatches] public IEnumerator AddSoundData(string path, TimelineCueSoundBase table, int rowsPerFrame) =>
        Host.Sound.AddFromPath<TimelineSoundAsset>(path, table, rowsPerFrame, m_tagName);
    public void AddVoiceData(int[] charaIds, TimelineVoiceAsset? rows, TimelineCueSoundBase table) =>
        Host.Voice.AddFromAsset(rows, table, charaIds);
    [ForPatches] public void AddVoiceData(int[] charaIds, string path, TimelineCueSoundBase table) =>
        Host.Voice.AddFromPath<TimelineVoiceAsset>(path, table, m_tagName, charaIds);
    [ForPatches]
    public IEnumerator AddVoiceData(int[] charaIds, string path, TimelineCueSoundBase table, int rowsPerFrame) =>
        Host.Voice.AddFromPath<TimelineVoiceAsset>(path, table, rowsPerFrame, m_tagName, charaIds);

    public void AddMessageInfoData(TimelineMessageInfoAsset? rows) => Host.Message.AddInfoFromAsset(rows, m_tagName);
    [ForPatches] public void AddMessageInfoData(string path) =>
        Host.Message.AddInfoFromPath<TimelineMessageInfoAsset>(path, m_tagName);
    public void AddMessageData(TimelineMessageDataAsset? rows) => Host.Message.AddDataFromAsset(rows, m_tagName);
    [ForPatches]
    public void AddMessageData(string path) => Host.Message.AddDataFromPath<TimelineMessageDataAsset>(path, m_tagName);
    public void AddEmoIconData(TimelineEmoIconAsset? rows) => Host.EmoIcon.AddFromAsset(rows, m_tagName);
    [ForPatches]
    public void AddEmoIconData(string path) => Host.EmoIcon.AddFromPath<TimelineEmoIconAsset>(path, m_tagName);
    [ForPatches] public void AddNarrationData(TimelineNarrationAsset? rows) => Host.Narration.AddFromAsset(rows);
    [ForPatches]
    public void AddNarrationData(string path) => Host.Narration.AddFromPath<TimelineNarrationAsset>(path, m_tagName);
    /// <summary>
    /// SetServices also gives this label service to the message service as its Signs, so both work
    /// with the same object.
    /// </summary>
    [ForPatches] public void AddShowLabelInfoData(TimelineShowLabelInfoAsset? rows) =>
        Host.ShowLabel.AddInfoFromAsset(rows, m_tagName);
    [ForPatches] public void AddShowLabelInfoData(string path) =>
        Host.ShowLabel.AddInfoFromPath<TimelineShowLabelInfoAsset>(path, m_tagName);
    [ForPatches]
    public void AddShowLabelData(TimelineShowLabelDataAsset? rows) => Host.ShowLabel.AddDataFromAsset(rows, m_tagName);
    [ForPatches] public void AddShowLabelData(string path) =>
        Host.ShowLabel.AddDataFromPath<TimelineShowLabelDataAsset>(path, m_tagName);
}
