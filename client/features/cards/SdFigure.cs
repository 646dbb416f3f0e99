using static Quorel.Features.Cards.CardDetailSdChrDataSet;

namespace Quorel.Features.Cards;

/// <summary>A small figure that idles, and does something when it is tapped.</summary>
abstract class SdFigure
{
    protected readonly CharactorSdScript m_sdScript;

    protected SdFigure(string path, SceneObject parent, Tag tagName)
    {
        m_sdScript = AppUIManager.CreateInstance<CharactorSdScript>(path, parent, tagName);
        SetActive(false);
    }

    protected AnimatorHelper Body => AnimatorHelper.Get(m_sdScript.ctrlActAnimator!);

    public void SetTexture(Texture? texture) => m_sdScript.SetTexture(texture);
    public virtual void SetActive(bool on) => m_sdScript.Object.Active = on;
    public virtual void SetEffect(MCardObject card) { }
    public abstract void TouchAction();
    public abstract void AnimeWait();
    public virtual void AnimeStop() => Body.Stop();

    /// <summary>Called in every frame while the figure is shown.</summary>
    public virtual void TimeUpdate() { }

    public void Play(string state, Action? finish = null)
    {
        Body.Stop();
        Body.Play(state, finish == null ? null : _ => finish());
    }
}

/// <summary>An actor's small figure. It breathes, looks around, falls asleep and reacts to taps.</summary>
sealed class SdPerson : SdFigure
{
    static readonly EmoIcon[] s_signs =
        [EmoIcon.EmoIcon04, EmoIcon.EmoIcon07, EmoIcon.EmoIcon10, EmoIcon.EmoIcon11, EmoIcon.EmoIcon12];

    readonly CardDetailSdChrDataSet m_data;
    readonly Dictionary<EmoIcon, EmoIconScript> m_emoIcons = [];
    readonly Sequence m_actWait, m_actSleep, m_actEmotion;
    EmoIconScript? m_shownIcon;
    int m_countToSleep;
    bool m_isWait;

    /// <summary>Lists of acts. Each call returns the next list, in turn.</summary>
    sealed class Sequence(List<ActList> lists)
    {
        int m_next;

        public Act[] Next() => lists.Count == 0 ? [] : lists[m_next++ % lists.Count].actList;
        public void Rewind() => m_next = 0;
    }

    public SdPerson(SceneObject parent, Tag tagName) : base(SysPath.SdChr.Prefab.SdChr, parent, tagName)
    {
        var profile = AppUIManager.CreateInstance(SysPath.SdChr.Anime.SdChr, parent, tagName);
        m_sdScript.ctrlActAnimator!.States = profile.Get<CharactorSdScript>()?.ctrlActAnimator?.States;
        profile.Discard();
        m_data = AppResourceManager.Load<CardDetailSdChrDataSet>(SysPath.SdChr.Asset.CardDetailSdChr, tagName) ?? new();
        (m_actWait, m_actSleep, m_actEmotion) = (new(m_data.actWait), new(m_data.actSleep), new(m_data.actEmotion));
        foreach (var sign in s_signs)
        {
            var icon = AppUIManager.CreateInstance(
                $"Prefab/3D/ShowMain/EmoIcon/{sign}", m_sdScript.linkEmoObj!, tagName);
            icon.Active = false;
            m_emoIcons[sign] = icon.Get<EmoIconScript>()!;
        }
    }

    public override void AnimeWait()
    {
        m_countToSleep = Random.Shared.Next(m_data.waitCountMin,
            Math.Max(m_data.waitCountMax, m_data.waitCountMin + 1));
        m_isWait = true;
        PlayActs(m_actWait.Next());
    }

    public override void TimeUpdate()
    {
        if (!m_isWait || m_sdScript.ctrlActAnimator!.Progress < m_countToSleep) return;
        m_isWait = false;
        PlayActs(m_actSleep.Next());
    }

    public override void TouchAction()
    {
        m_isWait = false;
        PlayActs(m_actEmotion.Next());
    }

    public override void AnimeStop()
    {
        m_isWait = false;
        m_actEmotion.Rewind();
        m_actSleep.Rewind();
        ShowIcon(EmoIcon.None);
        base.AnimeStop();
    }

    /// <summary>Plays the acts one after another, each as often as it says. Then the figure waits again.</summary>
    void PlayActs(Act[] acts, int act = 0, int round = 1)
    {
        if (act >= acts.Length)
        {
            ShowIcon(EmoIcon.None);
            if (acts.Length > 0) AnimeWait();
            return;
        }
        var currentAct = acts[act];
        if (round == 1) ShowIcon(currentAct.emoIconIndex);
        AnimatorHelper.Get(m_sdScript.ctrlFaceAnimator!).Play(currentAct.animeFaceName);
        Play(currentAct.animeActName, () =>
        {
            if (round < currentAct.playCount) PlayActs(acts, act, round + 1);
            else PlayActs(acts, act + 1);
        });
    }

    void ShowIcon(EmoIcon sign)
    {
        if (m_shownIcon != null) m_shownIcon.Object.Active = false;
        if (!m_emoIcons.TryGetValue(sign, out m_shownIcon)) return;
        m_shownIcon.Object.Active = true;
        m_shownIcon.ctrlFukiBaseAnimator.Play($"Emo{(int)sign:00}_In", 0);
    }
}

/// <summary>The small figure of an animal. It ends its motion before a tap starts another one.</summary>
class SdMascot(string path, string wait, string[] emotions, SceneObject parent, Tag tagName)
    : SdFigure(path, parent, tagName)
{
    bool m_animeEmotion;

    public override void TouchAction()
    {
        if (m_animeEmotion) return;
        m_animeEmotion = true;
        Next(0);

        void Next(int emotion)
        {
            if (emotion == emotions.Length) AnimeWait();
            else Play(emotions[emotion], () => Next(emotion + 1));
        }
    }

    public override void AnimeWait()
    {
        m_animeEmotion = false;
        Play(wait);
    }

    public override void AnimeStop()
    {
        m_animeEmotion = false;
        base.AnimeStop();
    }
}

/// <summary>The small figure of the seal, which glitters more on rarer cards.</summary>
sealed class SdSeal(SceneObject parent, Tag tagName)
    : SdMascot(SysPath.SdChr.Prefab.Pebblo, "Act_Pebblo_Wait_001", ["Act_Pebblo_Emotion_001"], parent, tagName)
{
    readonly Dictionary<string, SceneObject> m_effects = [];
    readonly Tag m_tagName = tagName;
    SceneObject? m_shownEffect;

    public override void SetEffect(MCardObject card)
    {
        m_shownEffect = null;
        string? path = (Sys.Rarity)card.rarity switch
        {
            Sys.Rarity.R => SysPath.SdChr.Effect.PebbloR,
            Sys.Rarity.SR or Sys.Rarity.SSR => SysPath.SdChr.Effect.PebbloSR,
            _ => null,
        };
        if (path != null && !m_effects.TryGetValue(path, out m_shownEffect))
            m_effects[path] = m_shownEffect = AppUIManager.CreateInstance(path, m_sdScript.linkEff02Obj!, m_tagName);
    }

    public override void SetActive(bool on)
    {
        base.SetActive(on);
        foreach (var effect in m_effects?.Values ?? Enumerable.Empty<SceneObject>())
            effect.Active = on && effect == m_shownEffect;
    }
}
