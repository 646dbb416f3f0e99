using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Work;

public sealed partial class ArbeitInGameData
{
    /// <summary>
    /// The stage in the book, and what is played on it. Both are built for each shift and go with it.
    /// </summary>
    public sealed class InGameDataReel(SceneObject parentItem, Tag tagName)
    {
        SceneObject? m_stage;
        List<SceneObject> m_things = [];

        public IEnumerator Change(SheetSpot sheetSpot)
        {
            int id = sheetSpot.SequenceId;
            var row = Array.Find(sheetSpot.ArbeitData.reelPathList, row => row.sequenceId == id)!.dataList[0];
            m_stage = AppUIManager.CreateInstance(row.resourcePath, parentItem, tagName);
            m_stage.Name = row.objectName;
            // Those who watch sit before what flies, and so not on the stage. What they shout is said there all the
            // same.
            foreach (var seat in m_stage.Named("Rig_rowA")?.Children ?? []) seat.Active = false;
            m_things = m_stage.All<Prop>().ConvertAll(static prop => prop.Object);
            yield return null;
            var reels = ArbeitReelManager.Instance!;
            reels.SetCurrentSequenceId(id, m_stage);
            reels.SetReelSequenceStart(Make(AppSceneArbeit.Path.GetSeqAct01(id)), id);
            yield return null;
            reels.SetReelSequenceShow(Make(AppSceneArbeit.Path.GetSeqAct02(id)), id);
            yield return null;
            reels.SetReelSequenceEnd(Make(AppSceneArbeit.Path.GetSeqAct03(id)), id);

            SceneObject Make(string path) => AppUIManager.CreateInstance(path, m_stage!, tagName);
        }

        /// <summary>Clears the stage, also of what the two still wear.</summary>
        public void End()
        {
            foreach (var thing in m_things) thing.Discard();
            m_stage?.Discard();
        }
    }
}
