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

    protected AnimatorHelper BodyAnimator => AnimatorHelper.Get(m_sdScript.ctrlActAnimator!);

    public void SetTexture(Texture? texture) => m_sdScript.SetTexture(texture);
    public virtual void SetActive(bool isActive) => m_sdScript.Object.Active = isActive;
    public virtual void SetEffect(MCardObject card) { }
    public abstract void TouchAction();
    public abstract void AnimeWait();
    public virtual void AnimeStop() => BodyAnimator.Stop();

    /// <summary>Called in every frame while the figure is shown.</summary>
    public virtual void TimeUpdate() { }

    public void Play(string state, Action? onFinish = null)
    {
        BodyAnimator.Stop();
        BodyAnimator.Play(state, onFinish == null ? null : _ => onFinish());
    }
}

/// <summary>An actor's small figure. It breathes, looks around, falls asleep and reacts to taps.</summary>
sealed class SdPerson : SdFigure
{
    static readonly EmoIcon[] s_emoIconTypes =
        [EmoIcon.EmoIcon04, EmoIcon.EmoIcon07, EmoIcon.EmoIcon10, EmoIcon.EmoIcon11, EmoIcon.EmoIcon12];

    readonly CardDetailSdChrDataSet m_figureData;
    readonly Dictionary<EmoIcon, EmoIconScript> m_emoIcons = [];
    readonly Sequence m_actWait, m_actSleep, m_actEmotion;
    EmoIconScript? m_shownIcon;
    int m_roundsUntilSleep;
    bool m_isWait;

    /// <summary>Hands out lists of acts in turn, and begins again after the last one.</summary>
    sealed class Sequence(List<ActList> actLists)
    {
        int m_nextIndex;

        public Act[] Next()
        {
            if (actLists.Count == 0) return [];
            var nextList = actLists[m_nextIndex % actLists.Count];
            m_nextIndex++;
            return nextList.actList;
        }

        public void BeginAgain() => m_nextIndex = 0;
    }

    public SdPerson(SceneObject parent, Tag tagName) : base(SysPath.SdChr.Prefab.SdChr, parent, tagName)
    {
        // The animations lie in a template of their own, which is needed only for that.
        var animationHolder = AppUIManager.CreateInstance(SysPath.SdChr.Anime.SdChr, parent, tagName);
        m_sdScript.ctrlActAnimator!.States = animationHolder.Get<CharactorSdScript>()?.ctrlActAnimator?.States;
        animationHolder.Discard();
        m_figureData = AppResourceManager.Load<CardDetailSdChrDataSet>(SysPath.SdChr.Asset.CardDetailSdChr, tagName)
            ?? new();
        m_actWait = new(m_figureData.actWait);
        m_actSleep = new(m_figureData.actSleep);
        m_actEmotion = new(m_figureData.actEmotion);
        foreach (var emoIconType in s_emoIconTypes)
        {
            var icon = AppUIManager.CreateInstance(
                $"Prefab/3D/ShowMain/EmoIcon/{emoIconType}", m_sdScript.linkEmoObj!, tagName);
            icon.Active = false;
            m_emoIcons[emoIconType] = icon.Get<EmoIconScript>()!;
        }
    }

    public override void AnimeWait()
    {
        int minRounds = m_figureData.waitCountMin;
        int roundLimit = Math.Max(m_figureData.waitCountMax, minRounds + 1);
        m_roundsUntilSleep = Random.Shared.Next(minRounds, roundLimit);
        m_isWait = true;
        PlayActs(m_actWait.Next());
    }

    public override void TimeUpdate()
    {
        if (!m_isWait || m_sdScript.ctrlActAnimator!.Progress < m_roundsUntilSleep) return;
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
        m_actEmotion.BeginAgain();
        m_actSleep.BeginAgain();
        ShowIcon(EmoIcon.None);
        base.AnimeStop();
    }

    /// <summary>Plays acts one after another, each as often as its data says. Then the figure waits again.</summary>
    /// <param name="round">Which repetition of the act begins, from 1.</param>
    void PlayActs(Act[] acts, int actIndex = 0, int round = 1)
    {
        if (actIndex >= acts.Length)
        {
            ShowIcon(EmoIcon.None);
            if (acts.Length > 0) AnimeWait();
            return;
        }
        var currentAct = acts[actIndex];
        if (round == 1) ShowIcon(currentAct.emoIconIndex);
        AnimatorHelper.Get(m_sdScript.ctrlFaceAnimator!).Play(currentAct.animeFaceName);
        Play(currentAct.animeActName, () =>
        {
            if (round < currentAct.playCount) PlayActs(acts, actIndex, round + 1);
            else PlayActs(acts, actIndex + 1);
        });
    }

    void ShowIcon(EmoIcon emoIconType)
    {
        if (m_shownIcon != null) m_shownIcon.Object.Active = false;
        if (!m_emoIcons.TryGetValue(emoIconType, out m_shownIcon)) return;
        m_shownIcon.Object.Active = true;
        m_shownIcon.ctrlFukiBaseAnimator.Play($"Emo{(int)emoIconType:00}_In", startShare: 0);
    }
}

/// <summary>The small figure of an animal. It ends its motion before a tap starts another one.</summary>
class SdMascot(string path, string waitState, string[] emotionStates, SceneObject parent, Tag tagName)
    : SdFigure(path, parent, tagName)
{
    /// <summary>What the seal Pebblo and the crab Zigg do.</summary>
    internal const string SealWaits = "Act_Pebblo_Wait_001", SealClaps = "Act_Pebblo_Emotion_001",
        CrabWaits = "Act_Zigga_Wait_001", CrabRuns = "Act_Zigga_Emotion_001", CrabWaves = "Act_Zigga_Emotion_002";

    bool m_animeEmotion;

    public override void TouchAction()
    {
        if (m_animeEmotion) return;
        m_animeEmotion = true;
        PlayEmotion(stateIndex: 0);

        void PlayEmotion(int stateIndex)
        {
            bool isReactionOver = stateIndex == emotionStates.Length;
            if (isReactionOver) AnimeWait();
            else Play(emotionStates[stateIndex], () => PlayEmotion(stateIndex + 1));
        }
    }

    public override void AnimeWait()
    {
        m_animeEmotion = false;
        Play(waitState);
    }

    public override void AnimeStop()
    {
        m_animeEmotion = false;
        base.AnimeStop();
    }
}

/// <summary>The small figure of the seal, which glitters more on rarer cards.</summary>
sealed class SdSeal(SceneObject parent, Tag tagName)
    : SdMascot(SysPath.SdChr.Prefab.Pebblo, SealWaits, [SealClaps], parent, tagName)
{
    readonly Dictionary<string, SceneObject> m_effects = [];
    readonly Tag m_tagName = tagName;
    SceneObject? m_shownEffect;

    public override void SetEffect(MCardObject card)
    {
        m_shownEffect = null;
        string? effectPath = (Sys.Rarity)card.rarity switch
        {
            Sys.Rarity.R => SysPath.SdChr.Effect.PebbloR,
            Sys.Rarity.SR or Sys.Rarity.SSR => SysPath.SdChr.Effect.PebbloSR,
            _ => null,
        };
        if (effectPath != null && !m_effects.TryGetValue(effectPath, out m_shownEffect))
        {
            m_shownEffect = AppUIManager.CreateInstance(effectPath, m_sdScript.linkEff02Obj!, m_tagName);
            m_effects[effectPath] = m_shownEffect;
        }
    }

    public override void SetActive(bool isActive)
    {
        base.SetActive(isActive);
        foreach (var effect in m_effects?.Values ?? Enumerable.Empty<SceneObject>())
            effect.Active = isActive && effect == m_shownEffect;
    }
}
