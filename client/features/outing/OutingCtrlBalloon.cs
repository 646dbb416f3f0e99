using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Work;

namespace Quorel.Features.Outing;

/// <summary>After a good outing two of the cast come up to us, and say how it was.</summary>
public sealed class OutingCtrlBalloon : Component
{
    public const string Path = "Prefab/UI/OutingMain/OutingMain_Balloon";

    /// <summary>Chances are told in thousandths.</summary>
    const int Whole = 1000;

    /// <summary>Seconds until the answer.</summary>
    const float Pause = 1.8f;

    [Authored] ArbeitMainBalloon[] m_balloon = [];
    ArbeitDataChara.Line[] m_lines = [];

    public bool IsConversation => m_lines.Length > 0;

    /// <summary>Draws one of the talks for which both are there, and lets those two stand in front.</summary>
    public void ConversationDecision(AppSceneOutingMain scene)
    {
        foreach (var balloon in m_balloon) balloon.Object.Active = false;
        if (!scene.Result.IsCleared) return;
        var cards = scene.CardIds[..^1].Select(SysMaster.GetCardObject).OfType<MCardObject>().ToList();
        var talks = Candidates(SysMaster.GetOutingSdTalkList(scene.EventData.EventId), [.. cards.Select(static card => card.bloom_group_id)])
            .Where(static row => Random.Shared.Next(Whole) < row.talk_rate).ToList();
        if (talks.Count == 0) return;
        var row = talks[Random.Shared.Next(talks.Count)];
        if (AppResourceManager.Load<OutingTalkAsset>(OutingTalkAsset.Path, AppSceneOutingMain.TagName)?.Find(scene.EventData.OutingMapId, row.talk_id) is not { } talk) return;
        var (left, right) = (cards.Find(card => card.bloom_group_id == row.bloom_group_id1)!, cards.Find(card => card.bloom_group_id == row.bloom_group_id2)!);
        m_lines = [ArbeitDataChara.Say(talk.leftTalk, talk.leftMotion, talk.leftFace), ArbeitDataChara.Say(talk.rightTalk, talk.rightMotion, talk.rightFace)];
        m_balloon[0].Set(SysString.GetCharaFirstName(left.chara_id), talk.leftTalk);
        m_balloon[1].Set(SysString.GetCharaFirstName(right.chara_id), talk.rightTalk);
        int[] order = GetConversationCardList([.. scene.CardIds], left.card_id, right.card_id);
        for (int i = 0; i < scene.ResultFigures.Count; i++) AppSceneOutingMain.Wear(scene.ResultFigures[i], order[i]);
    }

    /// <summary>The talks of an event for which the unit has both; the guest doesn't count.</summary>
    public static List<MEventSdTalkObject> Candidates(List<MEventSdTalkObject> talks, int[] groups) =>
        talks.FindAll(row => groups.Contains(row.bloom_group_id1) && groups.Contains(row.bloom_group_id2));

    /// <summary>The two first, and the others as they were.</summary>
    public static int[] GetConversationCardList(int[] cards, int left, int right)
    {
        var rest = cards.ToList();
        rest.Remove(left);
        rest.Remove(right);
        return [left, right, .. rest];
    }

    /// <summary>The left one speaks, and then the other answers. A tap shows both lines.</summary>
    public IEnumerator StartConversation(List<SceneObject> figures, Func<bool> isTapped)
    {
        for (int i = 0; i < m_lines.Length; i++)
        {
            var motion = figures[i].GetOrAdd<ArbeitMapMainCharactorMotion>();
            motion.Setting(false, []);
            motion.Speak(m_lines[i].Act, m_lines[i].Face, null);
            m_balloon[i].Say();
            for (float time = 0; time < Pause && !isTapped(); time += AppTime.deltaTime) yield return null;
        }
    }
}
