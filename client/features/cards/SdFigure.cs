/*
 * Plays the small animated figures of actors and mascots. A figure is hidden when it is made; its
 * user then shows it, starts its waiting motion, passes on taps and stops it. Motions are chained
 * through the callback given to Play: the end of one starts the next, and the last leads back to
 * AnimeWait. Only SdPerson uses TimeUpdate, to fall asleep after a while. For SdSeal, SetEffect
 * has to come before SetActive, because only SetActive switches the glitter on and off.
 */
using static Quorel.Features.Cards.CardDetailSdChrDataSet;

namespace Quorel.Features.Cards;

/// <summary>A small figure that idles, and does something when it is tapped.</summary>
abstract class SdFigure
{
    protected readonly CharactorSdScript m_sdScript;

    protected SdFigure(string path, SceneObject parent, Tag tagName)
    {
        m_sdScript = AppUIManager.CreateInstance<CharactorSdScript>(path, parent, tagName);
        // This is a virtual call, so an override in a derived class runs before that class's
        // constructor body. It can rely only on what field initializers have set.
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
    /// <summary>
    /// Only these icons are created. A move that names another one shows no icon, just as with
    /// None.
    /// </summary>
    static readonly EmoIcon[] s_emoIconTypes =
        [EmoIcon.EmoIcon04, EmoIcon.EmoIcon07, EmoIcon.EmoIcon10, EmoIcon.EmoIcon11, EmoIcon.EmoIcon12];

    readonly CardDetailSdChrDataSet m_figureData;
    readonly Dictionary<EmoIcon, EmoIconScript> m_emoIcons = [];
    readonly Sequence m_waitingMoves, m_sleepingMoves, m_tapMoves;
    EmoIconScript? m_shownIcon;
    /// <summary>
    /// The Progress that the body's animator must reach before the figure falls asleep. AnimeWait
    /// draws it anew each time.
    /// </summary>
    int m_roundsUntilSleep;
    /// <summary>
    /// True from AnimeWait until sleep, a tap or a stop. It keeps TimeUpdate from sending the
    /// figure to sleep in the middle of other moves.
    /// </summary>
    bool m_isWaiting;

    /// <summary>Hands out lists of moves in turn, and begins again after the last one.</summary>
    sealed class Sequence(List<ActList> moveLists)
    {
        /// <summary>
        /// Grows past the end of the list, and the remainder picks the entry: with 3 lists, the
        /// fourth call has index 3, and 3 % 3 gives the first list again.
        /// </summary>
        int m_nextIndex;

        public Act[] Next()
        {
            // Also keeps the remainder below from dividing by zero.
            if (moveLists.Count == 0) return [];
            var nextMoves = moveLists[m_nextIndex % moveLists.Count];
            m_nextIndex++;
            return nextMoves.actList;
        }

        public void BeginAgain() => m_nextIndex = 0;
    }

    public SdPerson(SceneObject parent, Tag tagName) : base(SysPath.SdChr.Prefab.SdChr, parent, tagName)
    {
        // The animations lie in a template of their own, which is needed only for that.
        var animationHolder = AppUIManager.CreateInstance(SysPath.SdChr.Anime.SdChr, parent, tagName);
        // The states must be taken over before the template is discarded. If it has no script or
        // animator, the figure is left without states.
        m_sdScript.ctrlActAnimator!.States = animationHolder.Get<CharactorSdScript>()?.ctrlActAnimator?.States;
        animationHolder.Discard();
        m_figureData = AppResourceManager.Load<CardDetailSdChrDataSet>(SysPath.SdChr.Asset.CardDetailSdChr, tagName)
            ?? new();
        m_waitingMoves = new(m_figureData.actWait);
        m_sleepingMoves = new(m_figureData.actSleep);
        m_tapMoves = new(m_figureData.actEmotion);
        foreach (var emoIconType in s_emoIconTypes)
        {
            var emotionIcon = AppUIManager.CreateInstance(
                $"Prefab/3D/ShowMain/EmoIcon/{emoIconType}", m_sdScript.linkEmoObj!, tagName);
            emotionIcon.Active = false;
            m_emoIcons[emoIconType] = emotionIcon.Get<EmoIconScript>()!;
        }
    }

    public override void AnimeWait()
    {
        int minRounds = m_figureData.waitCountMin;
        // Next leaves out its upper bound, so the limit must lie above the minimum. With 2 and 5
        // it draws 2, 3 or 4; with 3 and 3 the limit becomes 4, and it draws 3.
        int roundLimit = Math.Max(m_figureData.waitCountMax, minRounds + 1);
        m_roundsUntilSleep = Random.Shared.Next(minRounds, roundLimit);
        m_isWaiting = true;
        PlayMoves(m_waitingMoves.Next());
    }

    public override void TimeUpdate()
    {
        if (!m_isWaiting || m_sdScript.ctrlActAnimator!.Progress < m_roundsUntilSleep) return;
        // Cleared before the moves start, or the next frame would begin the sleep again. When the
        // moves are over, PlayMoves calls AnimeWait, which sets it anew.
        m_isWaiting = false;
        PlayMoves(m_sleepingMoves.Next());
    }

    /// <summary>
    /// A tap breaks off whatever the figure does, even an earlier reaction, and each tap takes the
    /// next list of moves. SdMascot instead ignores taps while it reacts.
    /// </summary>
    public override void TouchAction()
    {
        m_isWaiting = false;
        PlayMoves(m_tapMoves.Next());
    }

    public override void AnimeStop()
    {
        m_isWaiting = false;
        // After a stop, reactions and sleep start from their first lists again, while the waiting
        // moves go on from where they were.
        m_tapMoves.BeginAgain();
        m_sleepingMoves.BeginAgain();
        ShowIcon(EmoIcon.None);
        base.AnimeStop();
    }

    /// <summary>Plays moves one after another, each as often as its data says. Then the figure waits again.</summary>
    /// <param name="round">Which repetition of the move begins, from 1.</param>
    void PlayMoves(Act[] moves, int moveIndex = 0, int round = 1)
    {
        if (moveIndex >= moves.Length)
        {
            ShowIcon(EmoIcon.None);
            // An empty list must not lead back to AnimeWait: if the waiting moves themselves were
            // empty, the two methods would call each other without end.
            if (moves.Length > 0) AnimeWait();
            return;
        }
        var currentMove = moves[moveIndex];
        // Only the first round shows the icon, so that its entrance isn't played again with each
        // repetition.
        if (round == 1) ShowIcon(currentMove.emoIconIndex);
        AnimatorHelper.Get(m_sdScript.ctrlFaceAnimator!).Play(currentMove.animeFaceName);
        Play(currentMove.animeActName, () =>
        {
            // With a playCount of 3, rounds 1 and 2 repeat the move and round 3 goes on to the
            // next one. A playCount of 0 or 1 plays it once.
            if (round < currentMove.playCount) PlayMoves(moves, moveIndex, round + 1);
            else PlayMoves(moves, moveIndex + 1);
        });
    }

    void ShowIcon(EmoIcon emoIconType)
    {
        if (m_shownIcon != null) m_shownIcon.Object.Active = false;
        // If there is no icon of this type, TryGetValue sets m_shownIcon to null. So None hides
        // the last icon and also forgets it.
        if (!m_emoIcons.TryGetValue(emoIconType, out m_shownIcon)) return;
        m_shownIcon.Object.Active = true;
        // The number is padded to two digits: a value of 4 gives Emo04_In.
        m_shownIcon.ctrlFukiBaseAnimator.Play($"Emo{(int)emoIconType:00}_In", startProgress: 0);
    }
}

/// <summary>The small figure of an animal. It ends its motion before a tap starts another one.</summary>
class SdMascot(string path, string waitState, string[] emotionStates, SceneObject parent, Tag tagName)
    : SdFigure(path, parent, tagName)
{
    /// <summary>The animation states of the seal Pebblo and the crab Zigg.</summary>
    internal const string SealWaits = "Act_Pebblo_Wait_001", SealClaps = "Act_Pebblo_Emotion_001",
        CrabWaits = "Act_Zigga_Wait_001", CrabRuns = "Act_Zigga_Emotion_001", CrabWaves = "Act_Zigga_Emotion_002";

    /// <summary>
    /// Set by a tap and cleared by AnimeWait or AnimeStop. Taps in between are ignored.
    /// </summary>
    bool m_isReacting;

    public override void TouchAction()
    {
        if (m_isReacting) return;
        m_isReacting = true;
        PlayEmotion(stateIndex: 0);

        // Plays the states from this index on, each started by the end of the one before. With two
        // states, indexes 0 and 1 play, and index 2 equals the length and leads back to waiting.
        // Without any states the figure waits at once.
        void PlayEmotion(int stateIndex)
        {
            bool isReactionOver = stateIndex == emotionStates.Length;
            if (isReactionOver) AnimeWait();
            else Play(emotionStates[stateIndex], () => PlayEmotion(stateIndex + 1));
        }
    }

    public override void AnimeWait()
    {
        m_isReacting = false;
        Play(waitState);
    }

    public override void AnimeStop()
    {
        m_isReacting = false;
        base.AnimeStop();
    }
}

/// <summary>The small figure of the seal, which glitters more on rarer cards.</summary>
sealed class SdSeal(SceneObject parent, Tag tagName)
    : SdMascot(SysPath.SdChr.Prefab.Pebblo, SealWaits, [SealClaps], parent, tagName)
{
    /// <summary>
    /// The effects made so far, by path. They are kept and used again when another card needs the
    /// same one; SR and SSR share theirs.
    /// </summary>
    readonly Dictionary<string, SceneObject> m_effects = [];
    readonly Tag m_tagName = tagName;
    SceneObject? m_shownEffect;

    public override void SetEffect(MCardObject card)
    {
        // Needed for cards without an effect: the condition below then stops at the null path and
        // never reaches TryGetValue, so the last card's effect would stay chosen.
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
        // Goes through all effects, not just the chosen one, so that the glitter of an earlier
        // card is switched off. During the base constructor there are none yet, and the loop does
        // nothing.
        foreach (var effect in m_effects?.Values ?? Enumerable.Empty<SceneObject>())
            effect.Active = isActive && effect == m_shownEffect;
    }
}
