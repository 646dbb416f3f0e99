using System.Collections;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene;

/// <summary>As <see cref="BaseReelManager{T}"/>, for timelines. Everything belongs to one tag, which is named first.</summary>
public abstract class TimelineBaseManager<T> : SingletonComponent<T> where T : TimelineBaseManager<T>
{
    protected string m_tagName = "";

    static TimelineManager Host => TimelineManager.Instance!;

    protected override void onAwake() => Object.Add<TimelineManager>();

    public void SetTagName(string tagName) => m_tagName = tagName;
    public void SetSdChrObject(IReadOnlyList<SceneObject?> objects, IReadOnlyList<Texture?>? textures = null) =>
        Host.SetSdChrScript(objects, textures, m_tagName);
    public void SetParentObjs(IReadOnlyDictionary<SceneObject, List<SceneObject>?> map) => Host.Parent.Create(map);
    public void ResetParent() => TimelineManager.Instance?.Parent.Reset();
    public void SetLinkBalloon(SceneObject link) => Host.Message.SetLinkBalloon(link);
    public void SetNarrationObj(SceneObject thing) => Host.Narration.SetNarrationObj(thing);

    public void AddSoundData(TimelineSoundAsset? rows, TimelineCueSoundBase table) => Host.Sound.Add(rows, table);
    public void AddSoundData(string path, TimelineCueSoundBase table) => AddSoundData(Load<TimelineSoundAsset>(path), table);
    public IEnumerator AddSoundData(string path, TimelineCueSoundBase table, int rest) => Host.Sound.Add(Load<TimelineSoundAsset>(path), table, rest);
    public void AddVoiceData(int[] charaIds, TimelineVoiceAsset? rows, TimelineCueSoundBase table) => Host.Voice.Add(rows, table, charaIds);
    public void AddVoiceData(int[] charaIds, string path, TimelineCueSoundBase table) => AddVoiceData(charaIds, Load<TimelineVoiceAsset>(path), table);
    public IEnumerator AddVoiceData(int[] charaIds, string path, TimelineCueSoundBase table, int rest) =>
        Host.Voice.Add(Load<TimelineVoiceAsset>(path), table, rest, charaIds);

    public void AddMessageInfoData(TimelineMessageInfoAsset? rows) => Host.Message.AddInfo(rows, m_tagName);
    public void AddMessageInfoData(string path) => AddMessageInfoData(Load<TimelineMessageInfoAsset>(path));
    public void AddMessageData(TimelineMessageDataAsset? rows) => Host.Message.AddData(rows, m_tagName);
    public void AddMessageData(string path) => AddMessageData(Load<TimelineMessageDataAsset>(path));
    public void AddEmoIconData(TimelineEmoIconAsset? rows) => Host.EmoIcon.Add(rows, m_tagName);
    public void AddEmoIconData(string path) => AddEmoIconData(Load<TimelineEmoIconAsset>(path));
    public void AddNarrationData(TimelineNarrationAsset? rows) => Host.Narration.Add(rows);
    public void AddNarrationData(string path) => AddNarrationData(Load<TimelineNarrationAsset>(path));
    public void AddShowLabelInfoData(TimelineShowLabelInfoAsset? rows) => Host.ShowLabel.AddInfo(rows, m_tagName);
    public void AddShowLabelInfoData(string path) => AddShowLabelInfoData(Load<TimelineShowLabelInfoAsset>(path));
    public void AddShowLabelData(TimelineShowLabelDataAsset? rows) => Host.ShowLabel.AddData(rows, m_tagName);
    public void AddShowLabelData(string path) => AddShowLabelData(Load<TimelineShowLabelDataAsset>(path));

    TAsset? Load<TAsset>(string path) where TAsset : class => AppResourceManager.Load<TAsset>(path, m_tagName);
}
