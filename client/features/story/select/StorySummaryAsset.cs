namespace Quorel.Features.Story.Select;

/// <summary>What happens in the stories of events, without their endings.</summary>
public sealed class StorySummaryAsset
{
    public sealed class SummaryData
    {
        public int event_id;
        public List<int> chara_ids = [];

        /// <summary>Shown in place of the actors when there are none.</summary>
        public string chara_text = "";

        /// <summary>The number of episodes; 0 when the summary doesn't name it.</summary>
        public int act_num;
        public string summary_text = "";
    }

    public List<SummaryData> summaryDatas = [];
}
