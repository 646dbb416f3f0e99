/*
 * Fills the dialog from the summary asset that AppSceneStory holds, looked up by event id. Init
 * shows a centred row of people or, when none are listed, a text in its place.
 */
namespace Quorel.Features.Story.Select;

/// <summary>A summary of an event's story: who is in it, and how it begins.</summary>
public sealed class DialogContL_StorySummary : Component
{
    const float PersonDistance = 112;
    const int PeopleAtFullSize = 7;

    [Authored] SceneObject m_grid = null!;
    [Authored] Picture[] m_people = [];
    [Authored] Label m_label_charaInfo = null!, m_label_act = null!;
    [Authored] LongText m_label_story = null!;

    /// <returns>False for an event without a summary.</returns>
    public static bool HasSummary(int event_id) => SummaryOf(event_id) != null;

    static StorySummaryAsset.SummaryData? SummaryOf(int event_id) =>
        AppSceneStory.Instance!.GetAsset.summaryDatas.Find(one => one.event_id == event_id);

    public void Init(int event_id)
    {
        // Without a summary the dialog keeps its present content, so HasSummary tells beforehand
        // whether there is one.
        if (SummaryOf(event_id) is not { } summary) return;
        var people = summary.chara_ids;
        m_grid.Active = people.Count > 0;
        m_label_charaInfo.Object.Active = people.Count == 0;
        m_label_charaInfo.Text = summary.chara_text;
        // Beyond seven people the row shrinks to the width of seven: eight give 7/8 = 0.875, and 8
        // * 112 * 0.875 = 784 = 7 * 112.
        float scale = people.Count > PeopleAtFullSize ? (float)PeopleAtFullSize / people.Count : 1;
        m_grid.Scale = new(scale, scale, 1);
        for (int i = 0; i < m_people.Length; i++)
        {
            m_people[i].Object.Active = i < people.Count;
            if (i >= people.Count) continue;
            // Half steps keep the row centred: four people stand at -168, -56, 56 and 168.
            float indexFromMiddle = i - (people.Count - 1) / 2f;
            m_people[i].Object.Position = new(indexFromMiddle * PersonDistance, 0, 0);
            m_people[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetSdIcon(people[i]), AppSceneStory.TagName);
        }
        m_label_act.Object.Active = summary.act_num != 0;
        m_label_act.Text = St_Summary01.Text(summary.act_num);
        m_label_story.Text = summary.summary_text;
    }
}
