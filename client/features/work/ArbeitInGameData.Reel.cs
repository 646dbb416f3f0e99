using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Work;

public sealed partial class ArbeitInGameData
{
    /// <summary>The stage that opens like a book, and its sequences. Both are built anew for each shift.</summary>
    public sealed class InGameDataReel(SceneObject parentItem, Tag tagName)
    {
        SceneObject? m_stage;
        List<SceneObject> m_props = [];

        public IEnumerator Change(SheetSpot shiftPlan)
        {
            int id = shiftPlan.SequenceId;
            var stage = Array.Find(shiftPlan.ArbeitData.reelPathList, row => row.sequenceId == id)!.dataList[0];
            m_stage = AppUIManager.CreateInstance(stage.resourcePath, parentItem, tagName);
            m_stage.Name = stage.objectName;
            // The spectators are drawn in front of the flying targets, so the stage's own front row stays empty. Its
            // seats are only the places from which the spectators' shouts come.
            var frontRow = m_stage.FindByPath("Rig_rowA");
            foreach (var seat in frontRow?.Children ?? []) seat.Active = false;
            m_props = m_stage.FindAll<Prop>().ConvertAll(static prop => prop.Object);
            yield return null;
            var reels = ArbeitReelManager.Instance!;
            reels.SetCurrentSequenceId(id, m_stage);
            reels.SetReelSequenceStart(CreateSequence(AppSceneArbeit.Path.GetSeqAct01(id)), id);
            yield return null;
            reels.SetReelSequenceShow(CreateSequence(AppSceneArbeit.Path.GetSeqAct02(id)), id);
            yield return null;
            reels.SetReelSequenceEnd(CreateSequence(AppSceneArbeit.Path.GetSeqAct03(id)), id);

            SceneObject CreateSequence(string path) => AppUIManager.CreateInstance(path, m_stage!, tagName);
        }

        /// <summary>Removes the stage and its props, also those that the two actors still wear.</summary>
        public void End()
        {
            foreach (var prop in m_props) prop.Discard();
            m_stage?.Discard();
        }
    }
}
