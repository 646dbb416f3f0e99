using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene;

/// <summary>
/// The base of a feature's manager of sequences. Creates the shared <see cref="ReelManager"/> and passes the feature's
/// figures, objects and tables to it. Tables loaded by path belong to a tag; a missing table adds nothing.
/// </summary>
public abstract class BaseReelManager<T> : SingletonComponent<T> where T : BaseReelManager<T>
{
    static ReelManager Host => ReelManager.Instance!;

    protected override void onAwake() => Object.Add<ReelManager>();

    /// <summary>Sets the figures on stage. The first one is slot 1 of balloons, signs and voices.</summary>
    public void SetSdChrObject(IReadOnlyList<SceneObject?> objects, IReadOnlyList<Texture?>? textures = null) =>
        Host.SetSdChrScript(objects, textures);

    /// <summary>Brings the view nearer to the figures in upright windows.</summary>
    public StageView GetOrAddStageView() => Host.GetOrAddStageView();

    /// <summary>
    /// Sets the objects that sequences may move to other parents. The keys are the parents to which they belong.
    /// </summary>
    public void SetParentObjs(IReadOnlyDictionary<SceneObject, List<SceneObject>?> map) => Host.Parent.Create(map);
    public void ResetParent() => ReelManager.Instance?.Parent.Reset();

    /// <summary>Sets the object to which balloons and the words of songs are attached.</summary>
    public void SetLinkBalloon(SceneObject link)
    {
        Host.Message.SetLinkBalloon(link);
        Host.SongWords.SetLink(link);
    }

    public void SetNarrationObj(SceneObject thing) => Host.Narration.SetNarrationObj(thing);

    public void AddSoundData(ReelSoundAsset? rows, ReelCueSoundBase table) => Host.Sound.AddFromAsset(rows, table);
    public void AddSoundData(string path, ReelCueSoundBase table, Tag tagName) =>
        Host.Sound.AddFromPath<ReelSoundAsset>(path, table, tagName);

    /// <param name="rowsPerFrame">The number of rows to read in one frame.</param>
    public IEnumerator AddSoundData(string path, ReelCueSoundBase table, int rowsPerFrame, Tag tagName) =>
        Host.Sound.AddFromPath<ReelSoundAsset>(path, table, rowsPerFrame, tagName);

    /// <param name="charaIds">The characters in the order of their slots.</param>
    public void AddVoiceData(int[] charaIds, ReelVoiceAsset? rows, ReelCueSoundBase table) =>
        Host.Voice.AddFromAsset(rows, table, charaIds);
    public void AddVoiceData(int[] charaIds, string path, ReelCueSoundBase table, Tag tagName) =>
        Host.Voice.AddFromPath<ReelVoiceAsset>(path, table, tagName, charaIds);
    public IEnumerator AddVoiceData(int[] charaIds, string path,
        ReelCueSoundBase table, int rowsPerFrame, Tag tagName) =>
        Host.Voice.AddFromPath<ReelVoiceAsset>(path, table, rowsPerFrame, tagName, charaIds);

    public void AddMessageInfoData(ReelMessageInfoAsset? rows) => Host.Message.AddInfoFromAsset(rows);
    public void AddMessageInfoData(string path, Tag tagName) =>
        Host.Message.AddInfoFromPath<ReelMessageInfoAsset>(path, tagName);
    public void AddMessageData(ReelMessageDataAsset? rows) => Host.Message.AddDataFromAsset(rows);
    public void AddMessageData(string path, Tag tagName) =>
        Host.Message.AddDataFromPath<ReelMessageDataAsset>(path, tagName);

    /// <summary>Replaces all messages, for another scene on the same page.</summary>
    public void SetMessageData(string path, Tag tagName) =>
        Host.Message.SetDataFromPath<ReelMessageDataAsset>(path, tagName);

    public void AddEmoIconData(ReelEmoIconAsset? rows) => Host.EmoIcon.AddFromAsset(rows);
    public void AddEmoIconData(string path, Tag tagName) =>
        Host.EmoIcon.AddFromPath<ReelEmoIconAsset>(path, tagName);
    public void AddNarrationData(ReelNarrationAsset? rows) => Host.Narration.AddFromAsset(rows);
    public void AddNarrationData(string path, Tag tagName) =>
        Host.Narration.AddFromPath<ReelNarrationAsset>(path, tagName);
    public void AddShowLabelInfoData(ReelShowLabelInfoAsset? rows) => Host.ShowLabel.AddInfoFromAsset(rows);
    public void AddShowLabelInfoData(string path, Tag tagName) =>
        Host.ShowLabel.AddInfoFromPath<ReelShowLabelInfoAsset>(path, tagName); // labels in the scene
    public void AddShowLabelData(ReelShowLabelDataAsset? rows) => Host.ShowLabel.AddDataFromAsset(rows);
    public void AddShowLabelData(string path, Tag tagName) =>
        Host.ShowLabel.AddDataFromPath<ReelShowLabelDataAsset>(path, tagName); // labels in the scene

    public void AddSongWordsData(ReelSongWordsAsset? rows) => Host.SongWords.AddReelSongWordsFromAsset(rows);
    public void AddSongWordsData(string path, Tag tagName) => Host.SongWords.AddReelSongWordsFromPath(path, tagName);

    /// <summary>
    /// Puts the object under the parent, if there is one, and returns the object's sequence; null when it has none.
    /// </summary>
    public static ReelSequence? GetReelSequence(SceneObject thing, SceneObject? parent)
    {
        if (parent != null) thing.PutUnder(parent);
        if (thing.Get<ReelSequence>() is { } sequence) return sequence;
        App.LogError(thing.Name + " not have ReelSequence.");
        return null;
    }

    /// <summary>Creates a copy of the template under the parent.</summary>
    [ForPatches]
    public static SceneObject fSequenceCreateObject(ReelSequence sequence, Template template, SceneObject? parent) =>
        template.Copy(parent, NewPlace.OfParent);
}
