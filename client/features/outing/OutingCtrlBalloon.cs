using Quorel.Features.Work;

namespace Quorel.Features.Outing;

/// <summary>Shows two actors of the cast who talk about the outing after it went well.</summary>
public sealed class OutingCtrlBalloon : Component
{
    /// <summary>The faces of a figure, with their numbers in the talks.</summary>
    public enum FaceType
    {
        Face_Base = 1, Face_Base2, Face_Close, Face_Smile, Face_Smile2, Face_Surprise, Face_Confusion, Face_Pain,
        Face_Anger, Face_Cry, Face_Close2 = 14, Face_Surprise2, Face_Confusion2, Face_Pain2, Face_Anger2, Face_Cry2,
        Face_HappyCry, Face_HappyCry2, Face_AngerSmile1 = 35, Face_AngerSmile2,
    }

    /// <summary>The clip of a speaking figure; {0} is the number of the gesture in the talk.</summary>
    const string MotionClip = "Act_601_Arbeit_Speak_{0:000}";

    /// <summary>The rate of a talk that comes for certain. Rates are in thousandths.</summary>
    const int MaxTalkRate = 1000;

    /// <summary>Seconds between the first speaker and the answer.</summary>
    const float AnswerDelay = 3;

    [Authored] ArbeitMainBalloon.Balloon[] m_balloon = [];

    /// <summary>The ribbons with the names.</summary>
    [Authored] WidgetColorContainer[] m_balloonContainer = [];
    (string Act, string Face)[] m_gestures = [];

    public bool IsConversation => m_gestures.Length > 0;

    protected override void Made()
    {
        foreach (var balloon in m_balloon) balloon.Object.Active = false;
    }

    /// <summary>
    /// Chooses at random a talk whose two actors are both in the cast, and places these two in front.
    /// </summary>
    public void ConversationDecision(AppSceneOutingMain scene)
    {
        var cards = scene.CardIds[..^1].Select(SysMaster.GetCardObject).OfType<MCardObject>().ToList();
        var talks = FindTalks(SysMaster.GetOutingSdTalkList(scene.EventData.EventId),
            [.. cards.Select(static card => card.bloom_group_id)])
            .Where(static row => Random.Shared.Next(MaxTalkRate) < row.talk_rate).ToList();
        if (talks.Count == 0) return;
        var row = talks[Random.Shared.Next(talks.Count)];
        var talkAsset =
            AppResourceManager.Load<OutingTalkAsset>(AppSceneOutingMain.TalkAssetPath, AppSceneOutingMain.TagName);
        if (talkAsset?.Find(scene.EventData.OutingMapId, row.talk_id) is not { } talk) return;
        var leftCard = cards.Find(card => card.bloom_group_id == row.bloom_group_id1)!;
        var rightCard = cards.Find(card => card.bloom_group_id == row.bloom_group_id2)!;
        m_gestures = [(string.Format(MotionClip, talk.leftMotion), FaceClipOf(talk.leftFace)),
            (string.Format(MotionClip, talk.rightMotion), FaceClipOf(talk.rightFace))];
        m_balloon[0].Set(leftCard.chara_id, talk.leftTalk);
        m_balloon[1].Set(rightCard.chara_id, talk.rightTalk);
        m_balloonContainer[0].ApplyColorIndex = GetTroupeColourIndex(leftCard);
        m_balloonContainer[1].ApplyColorIndex = GetTroupeColourIndex(rightCard);
        int[] cardsWithSpeakersFirst = GetConversationCardList([.. scene.CardIds], leftCard.card_id, rightCard.card_id);
        for (int i = 0; i < scene.WayHomeFigures.Count; i++)
            AppSceneOutingMain.SetFigureCard(scene.WayHomeFigures[i], cardsWithSpeakersFirst[i]);
    }

    /// <summary>
    /// The talks whose two actors both belong to the given bloom groups, which are the unit's without the guest's.
    /// </summary>
    public static List<MEventSdTalkObject> FindTalks(List<MEventSdTalkObject> talks, int[] groups) =>
        talks.FindAll(row => groups.Contains(row.bloom_group_id1) && groups.Contains(row.bloom_group_id2));

    /// <summary>The cards with the two speakers first; the rest keep their order.</summary>
    public static int[] GetConversationCardList(int[] cards, int leftCard, int rightCard)
    {
        var otherCards = cards.ToList();
        otherCards.Remove(leftCard);
        otherCards.Remove(rightCard);
        return [leftCard, rightCard, .. otherCards];
    }

    /// <summary>Lets the left actor speak, then the other one answer. After a tap the answer appears at once.</summary>
    public IEnumerator StartConversation(List<SceneObject> figures, OutingMainTapArea tapArea)
    {
        bool isTapped = false;
        tapArea.Enable(() => isTapped = true);
        var listeners = figures.Skip(m_gestures.Length);
        OutingMainTimeline.StandBy(listeners);
        for (int i = 0; i < m_gestures.Length; i++)
        {
            float delay = i > 0 ? AnswerDelay : 0;
            for (float time = 0; time < delay && !isTapped; time += AppTime.deltaTime) yield return null;
            var motion = figures[i].GetOrAdd<ArbeitMapMainCharactorMotion>();
            motion.Setting(hasStepSounds: false, []);
            if (isTapped)
            {
                motion.SpeakStop(m_gestures[i].Face);
                m_balloon[i].On(finishDel: null, thenAllowsTouches: true);
                continue;
            }
            motion.Speak(m_gestures[i].Act, m_gestures[i].Face, onFinish: null);
            yield return Wait.For(done => m_balloon[i].In(done, thenAllowsTouches: true));
        }
        tapArea.Disable();
    }

    /// <summary>The colour of the actor's troupe; 0 for an actor without a troupe.</summary>
    static int GetTroupeColourIndex(MCardObject card) =>
        UICardIcon.getSeason((Sys.TeamType)(SysMaster.GetCharaObject(card)?.team_type ?? 0))
            is var troupe and not UICardIcon.Season.Others
            ? (int)troupe
            : 0;

    static string FaceClipOf(string face) =>
        int.TryParse(face, out int number) && Enum.IsDefined((FaceType)number)
            ? ((FaceType)number).ToString()
            : nameof(FaceType.Face_Base);
}
