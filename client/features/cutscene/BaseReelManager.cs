using System.Collections;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene;

/// <summary>
/// What a feature derives its manager of sequences from. It brings the host along, and hands it the feature's figures, objects and tables. Tables
/// that come by their path belong to a tag; one that isn't there adds nothing.
/// </summary>
public abstract class BaseReelManager<T> : SingletonComponent<T> where T : BaseReelManager<T>
{
    static ReelManager Host => ReelManager.Instance!;

    protected override void onAwake() => Object.Add<ReelManager>();

    /// <summary>Those on stage. The first is slot 1 of balloons, signs and voices.</summary>
    public void SetSdChrObject(IReadOnlyList<SceneObject?> objects, IReadOnlyList<Texture?>? textures = null) => Host.SetSdChrScript(objects, textures);

    /// <summary>Children that sequences may move elsewhere, by their parents.</summary>
    public void SetParentObjs(IReadOnlyDictionary<SceneObject, List<SceneObject>?> map) => Host.Parent.Create(map);
    public void ResetParent() => ReelManager.Instance?.Parent.Reset();

    /// <summary>What balloons hang on.</summary>
    public void SetLinkBalloon(SceneObject link) => Host.Message.SetLinkBalloon(link);
    public void SetNarrationObj(SceneObject thing) => Host.Narration.SetNarrationObj(thing);

    public void AddSoundData(ReelSoundAsset? rows, ReelCueSoundBase table) => Host.Sound.Add(rows, table);
    public void AddSoundData(string path, ReelCueSoundBase table, string tagName) => AddSoundData(Load<ReelSoundAsset>(path, tagName), table);

    /// <param name="rest">So many rows a frame.</param>
    public IEnumerator AddSoundData(string path, ReelCueSoundBase table, int rest, string tagName) =>
        Host.Sound.Add(Load<ReelSoundAsset>(path, tagName), table, rest);

    /// <param name="charaIds">The characters in the order of their slots.</param>
    public void AddVoiceData(int[] charaIds, ReelVoiceAsset? rows, ReelCueSoundBase table) => Host.Voice.Add(rows, table, charaIds);
    public void AddVoiceData(int[] charaIds, string path, ReelCueSoundBase table, string tagName) =>
        AddVoiceData(charaIds, Load<ReelVoiceAsset>(path, tagName), table);
    public IEnumerator AddVoiceData(int[] charaIds, string path, ReelCueSoundBase table, int rest, string tagName) =>
        Host.Voice.Add(Load<ReelVoiceAsset>(path, tagName), table, rest, charaIds);

    public void AddMessageInfoData(ReelMessageInfoAsset? rows) => Host.Message.AddInfo(rows);
    public void AddMessageInfoData(string path, string tagName) => Host.Message.AddInfo(Load<ReelMessageInfoAsset>(path, tagName), tagName);
    public void AddMessageData(ReelMessageDataAsset? rows) => Host.Message.AddData(rows);
    public void AddMessageData(string path, string tagName) => Host.Message.AddData(Load<ReelMessageDataAsset>(path, tagName), tagName);
    public void AddEmoIconData(ReelEmoIconAsset? rows) => Host.EmoIcon.Add(rows);
    public void AddEmoIconData(string path, string tagName) => Host.EmoIcon.Add(Load<ReelEmoIconAsset>(path, tagName), tagName);
    public void AddNarrationData(ReelNarrationAsset? rows) => Host.Narration.Add(rows);
    public void AddNarrationData(string path, string tagName) => Host.Narration.Add(Load<ReelNarrationAsset>(path, tagName));
    public void AddShowLabelInfoData(ReelShowLabelInfoAsset? rows) => Host.ShowLabel.AddInfo(rows);
    public void AddShowLabelInfoData(string path, string tagName) => Host.ShowLabel.AddInfo(Load<ReelShowLabelInfoAsset>(path, tagName), tagName);
    public void AddShowLabelData(ReelShowLabelDataAsset? rows) => Host.ShowLabel.AddData(rows);
    public void AddShowLabelData(string path, string tagName) => Host.ShowLabel.AddData(Load<ReelShowLabelDataAsset>(path, tagName), tagName);

    /// <summary>A new copy under the parent.</summary>
    public static SceneObject fSequenceCreateObject(ReelSequence sequence, Template template, SceneObject? parent) => template.Copy(parent, Keep.Nothing);

    static TAsset? Load<TAsset>(string path, string tagName) where TAsset : class => AppResourceManager.Load<TAsset>(path, tagName);
}
