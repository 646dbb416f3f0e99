using Bg = Quorel.Features.Growth.MemberStagingLevelUpBg;
using Main = Quorel.Features.Growth.MemberStagingLevelUpMain;

namespace Quorel.Features.Growth;

/// <summary>
/// The animation of a level-up: the actor walks along the quay at night, while the used-up cards fly in, fold into
/// paper boats and sail out. After a great success the seal claps at the end.
/// </summary>
public sealed class MemberStagingLevelUpAnimation : GrowthStaging
{
    const string In = "In", On = "On";

    /// <summary>What the seal does instead of clapping. One of these clips is chosen at random.</summary>
    static readonly string[] s_movesWithoutApplause =
        ["Act_Pebblo_Scratch", "Act_Pebblo_Yawn", "Act_Pebblo_Greet", CatchFishClip, "Act_Pebblo_About"];
    const string CatchFishClip = "Act_Pebblo_Catch";

    /// <summary>The number of level-ups of which one, on average, has a card that comes back for its hat.</summary>
    const int HatOdds = 8;

    /// <summary>How often the road's animation repeats, beside once for each group of used-up cards.</summary>
    const int BasicWalkLoops = 6;

    SdMascot m_seal = null!;

    static Main Actor => Screen.MemberStagingLevelUp!;
    static Bg Quay => Screen.MemberStagingLevelUpBg!;
    static Animator AnimSuccess => Screen.MemberStagingLevelUpSuccess!.ctrlSuccess;
    static Animator AnimExcellent => Screen.MemberStagingLevelUpExcellent!.ctrlExcellent;
    static Animator AnimSkillUp => Screen.MemberStagingLevelUpSkillUp!.ctrlSkillUp;

    static bool HasSkillUp => Screen.LevelsBefore.StarLevel != Screen.Card.star_level;

    protected override void Begin() =>
        m_seal = AppSceneMemberStaging.CreateMascot(AppSceneMemberStaging.SealCharaId, Object.FindNamed("LinkSeal")!);

    /// <summary>
    /// The number of groups in which the used-up cards fly: five together. Each group has a boat and makes the walk
    /// longer.
    /// </summary>
    static int CardGroupCount
    {
        get
        {
            const int groupSize = MemberStagingLevelUpCard.MaxCardsInGroup;
            int groupCountRoundedUp = (Screen.SelectCardCount + groupSize - 1) / groupSize;
            return Math.Clamp(groupCountRoundedUp, 1, Screen.MemberStagingLevelUpCard.Length);
        }
    }

    protected override IEnumerator PlayStaging()
    {
        Quay.BoatCount = CardGroupCount;
        yield return RunUntilTap(PlayLevelUp());
        ShowLastPicture();
    }

    IEnumerator PlayLevelUp()
    {
        Actor.img_Chr.Face = "smile";
        PlaySound(SlideCue);
        Quay.ctrlLamps.Restart(Bg.LampsIn);
        yield return Play(Actor.ctrlAll, Main.ActorComesUp);
        Actor.ctrlAll.Restart(Main.ActorInView);
        Actor.ctrlDashline.Restart(Main.WindBlows); // dashes fly past the actor
        SendCards();
        yield return Play(Quay.ctrlRoad, Bg.RoadStart);

        var walkLoop = MemberStagingLevelUpLoopHelper.Get(Actor.ctrlWalk);
        var roadLoop = MemberStagingLevelUpLoopHelper.Get(Quay.ctrlRoad);
        walkLoop.Play(Main.Walks, loopCount: float.PositiveInfinity);
        roadLoop.Play(Bg.RoadLoop, BasicWalkLoops + CardGroupCount);
        const int footstepsPerLoop = 2;
        for (int footstepCount = 0; roadLoop.IsPlaying;)
        {
            bool isNextFootstepDue = Actor.ctrlWalk.Progress * footstepsPerLoop >= footstepCount;
            if (isNextFootstepDue)
            {
                footstepCount++;
                PlaySound(StepsCue, volume: 0.5f);
            }
            yield return null;
        }
        Actor.ctrlWalk.Restart(Main.StandsStill);
        Actor.ctrlDashline.Restart(Main.WindDies);
        yield return Play(Quay.ctrlRoad, Bg.RoadStop);

        PlaySound(BreathCue);
        m_seal.Play("Act_Pebblo_Lift");
        // The actor looks at the seal Pebblo, who is at the right.
        Actor.img_Chr.LookInDirection("right", seconds: 1.6f);
        yield return Play(Actor.ctrlAll, Main.ActorStops);
        if (HasSkillUp)
        {
            PlaySound(PopCue);
            AnimSkillUp.Restart(In);
        }
        yield return Screen.IsGreatSuccess ? PlayGreatSuccess() : PlaySuccess();
    }

    static void SendCards()
    {
        for (int i = 0; i < CardGroupCount; i++)
        {
            var cards = Screen.MemberStagingLevelUpCard[i];
            cards.CardCheck(Screen.SelectCardCount - i * MemberStagingLevelUpCard.MaxCardsInGroup);
            bool returnsForLostHat = i == 0 && Random.Shared.Next(HatOdds) == 0;
            cards.ctrlCard.Restart(returnsForLostHat ? "Hat" : "InOut");
        }
        Quay.ctrlBg.Restart($"Bg_Loop_0{CardGroupCount}");
    }

    IEnumerator PlaySuccess()
    {
        string sealMove = s_movesWithoutApplause[Random.Shared.Next(s_movesWithoutApplause.Length)];
        m_seal.Play(sealMove, m_seal.AnimeWait);
        if (sealMove == CatchFishClip) Screen.MemberStagingLevelUpSuccess!.Fish.Restart(In);
        AnimSuccess.Restart(In);
        yield return Wait.Seconds(0.35f);
        PlaySound(CountEndCue);
        PlayVoice(SuccessVoice);
        Actor.img_Chr.Face = "wry";
        while (AnimSuccess.Progress < 1) yield return null;
    }

    IEnumerator PlayGreatSuccess()
    {
        m_seal.Play("Act_Pebblo_Applaud", m_seal.AnimeWait);
        PlaySound(SealClapsCue);
        AnimExcellent.Restart(In);
        yield return Wait.Seconds(0.8f);
        PlaySound(ApplauseCue);
        PlaySound(LevelUpCue);
        Actor.img_Chr.Face = "laugh";
        Actor.ctrlAll.Restart(Main.ActorLeaps);
        yield return Wait.Seconds(0.3f);
        PlayVoice(GreatSuccessVoice);
        while (AnimExcellent.Progress < 1) yield return null;
    }

    /// <summary>Shows the last picture, which is the same when the animation was skipped.</summary>
    void ShowLastPicture()
    {
        // What the animation has brought to its end already isn't started anew.
        if (Quay.ctrlRoad.State != Bg.RoadStop) Quay.ctrlRoad.Restart(Bg.RoadOn);
        if (Quay.ctrlLamps.State != Bg.LampsIn) Quay.ctrlLamps.Restart(Bg.LampsIn);
        foreach (var cards in Screen.MemberStagingLevelUpCard) cards.ctrlCard.Restart("Off");
        if (Actor.ctrlDashline.State != Main.WindDies) Actor.ctrlDashline.Restart(Main.NoWind); // the lines of wind
        Actor.ctrlWalk.Restart(Main.StandsStill);
        Actor.ctrlAll.Restart(Main.SpectatorsWave);
        Actor.img_Chr.Face = Screen.IsGreatSuccess ? "laugh" : "wry";
        Quay.ctrlBg.Restart(On);
        (Screen.IsGreatSuccess ? AnimExcellent : AnimSuccess).Restart(On);
        if (HasSkillUp) AnimSkillUp.Restart(On);
    }
}
