using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene;

/// <summary>
/// The services that all cut-scenes of a feature share: sounds, balloons, signs, labels, narration, and the figures on
/// stage.
/// </summary>
public abstract class CutsceneHost<T, TCues> : SingletonComponent<T> where T : CutsceneHost<T, TCues>
    where TCues : ReelCueBaseManager
{
    IReadOnlyList<CharactorSdScript?> m_charactorScripts = [];
    IReadOnlyList<Texture?> m_textures = [];
    SongWordsService m_songWords = null!;
    bool m_isReleased;

    public TCues Sound { get; private set; } = null!;
    public TCues Voice { get; private set; } = null!;
    public NarrationService Narration { get; private set; } = null!;
    public ParentService Parent { get; private set; } = null!;
    public MessageService Message { get; private set; } = null!;
    public EmotionIconService EmoIcon { get; private set; } = null!;
    public ShowLabelService ShowLabel { get; private set; } = null!;

    /// <summary>Called with the length of the performance when it begins.</summary>
    public Action<FPerformanceTimeData>? OnShowTimeSetAction { get; set; }

    /// <summary>Called with the seconds of the performance that have passed.</summary>
    public Action<float>? OnShowTimeAction { get; set; }

    /// <summary>Sets the figures on stage and their textures. A slot may be null.</summary>
    public void SetSdChrScript(IReadOnlyList<SceneObject?> objects,
        IReadOnlyList<Texture?>? textures = null, Tag? tagName = null)
    {
        m_charactorScripts = [.. objects.Select(static thing => thing?.Get<CharactorSdScript>())];
        for (int i = 0; i < Math.Min(objects.Count, textures?.Count ?? 0); i++)
            if (textures![i] is { } texture) m_charactorScripts[i]?.SetTexture(texture);
        Message.SetCharaObjes(objects);
        EmoIcon.Init(m_charactorScripts, tagName ?? new("Reel"));
    }

    /// <summary>Brings the view nearer to the figures on stage in upright windows.</summary>
    public StageView GetOrAddStageView() =>
        Object.Get<StageView>() ?? (StageView)Object.Add(new StageView(GetChrSdScript, Message.IsSpeaking));

    /// <summary>Tells the view which figures are going to speak.</summary>
    /// <param name="slots">The figures' slots, from 1.</param>
    public void ExpectSpeakers(int[] slots) => Object.Get<StageView>()?.ExpectSpeakers(slots);

    [ForPatches] public void SetTextureList(IReadOnlyList<Texture?> textures) => m_textures = textures;
    public CharactorSdScript? GetChrSdScript(int slotIndex) => m_charactorScripts.ElementAtOrDefault(slotIndex);
    public Texture? GetTexture(int slotIndex) => m_textures.ElementAtOrDefault(slotIndex);
    public void SetPerformanceTime(FPerformanceTimeData data) => OnShowTimeSetAction?.Invoke(data);
    public void UpdatePerformanceTime(float sec) => OnShowTimeAction?.Invoke(sec);

    /// <summary>Releases all services; further calls do nothing.</summary>
    public void Destroy()
    {
        if (m_isReleased) return;
        m_isReleased = true;
        Message.Dispose();
        EmoIcon.Dispose();
        Sound.Dispose();
        Voice.Dispose();
        Narration.Dispose();
        ShowLabel.Dispose();
        m_songWords.Dispose();
        Parent.Dispose();
    }

    protected override void onDestroy() => Destroy();

    protected void SetServices(TCues sound, TCues voice, NarrationService narration,
        ParentService parent, MessageService message, EmotionIconService icons,
        ShowLabelService labels, SongWordsService words, string cutsceneKind)
    {
        Sound = sound;
        Voice = voice;
        Narration = narration;
        Parent = parent;
        Message = message;
        EmoIcon = icons;
        ShowLabel = labels;
        m_songWords = words;
        message.Signs = labels;
        Object.Add(sound);
        Object.Add(voice);
        Object.Add(narration);
        // Balloons, signs, labels and words that aren't shown are kept below an object for each service.
        foreach (var (name, service) in new (string, Component)[] { ("Message", message), ("EmotionIcon", icons),
            ("ShowLabel", labels), ("SongWords", words) })
            new SceneObject($"InGame{cutsceneKind}{name}Cache", Object).Add(service);
    }
}
