/*
 * Handles the questions and messages of the story list. Choices gives the filters of the current
 * page, and ChooseFilter stores the picked index in m_filter and fills the list anew. A tap enters
 * through one of the Choose overloads: what is open is shown or read, and what is locked ends in a
 * dialog that Say, TellExperience or AskForBookmarks opens. Unlock follows a paid opening, and
 * Read is where both open episodes and samples start.
 */
using Quorel.Features.Tutorial;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story;

// What the player is asked and told: which stories he wants to see, why one isn't open, and whether its voices shall be fetched.
public sealed partial class StorySelectMain
{
    /// <summary>
    /// Names by position, not by calendar year: the earliest year found gets the first name.
    /// </summary>
    static readonly Words[] s_years = [Words.Year01, Words.Year02, Words.Year03];

    /// <summary>
    /// Take keeps the later index into s_years in range. Dates from 2021, 2023, 2021, 2022 and 2024
    /// give 2021, 2022 and 2023; stories of 2024 then appear only under the choice that shows
    /// everything.
    /// </summary>
    static int[] Years(IEnumerable<DateTime> dates) => [.. dates.Select(static date => date.Year).Distinct().Order().Take(s_years.Length)];

    /// <summary>The first shows everything.</summary>
    (string Name, Func<StoryEntry, bool> Fits)[] Choices(StoryEntry[] all)
    {
        (string, Func<StoryEntry, bool>) every = (SysString.GetCommon(Common.All) ?? "", static _ => true);
        // The choice that shows everything stands first on each page, so a filter of 0 hides
        // nothing. The rarity choices read the first card, so the entries of that page must have
        // at least one.
        return m_page switch
        {
            StoryPage.BackstageOf => [every, .. Enumerable.Range(1, 4).Select(static rarity =>
                (SysString.GetRarityName(rarity), (Func<StoryEntry, bool>)(one => SysMaster.GetCardObject(one.Cards[0])?.rarity == rarity)))],
            StoryPage.Cross => [every, (SysString.GetStory(Words.St_TabR_Cross) ?? "", static one => one.Type == StoryType.Cross), (SysString.GetCommon(Common.Camp) ?? "", static one => one.Type == StoryType.Camp)],
            StoryPage.MiniOf or StoryPage.Events => [every, .. Years(all.Select(static one => one.Date)).Select(static (year, index) =>
                (SysString.GetStory(s_years[index]) ?? "", (Func<StoryEntry, bool>)(one => one.Date.Year == year)))],
            _ => [every],
        };
    }

    void ChooseFilter()
    {
        string[] names = [.. m_choices.Select(static one => one.Name)];
        // The choice stays in this local variable until OK is pressed, so Cancel leaves m_filter
        // as it was.
        int chosen = m_filter;
        // The handlers below use this variable, so it has to exist before Create returns. They run
        // on a press, when it has been assigned.
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.None, SysString.GetStory(m_page == StoryPage.MiniOf ? Words.St_Dialog_Title05 : Words.St_Dialog_Title04),
            "Prefab/UI/Dialog/DialogContM_FilterBtn6", UIDialog.Button.S_Ne_Po, SysString.Cancel, _ => dialog.Out(), SysString.OK, _ => dialog.Out(_ =>
            {
                // Applied once the dialog has gone out. The events page shows volumes and refills
                // those; the other pages refill their episodes from the first one.
                m_filter = chosen;
                if (m_page == StoryPage.Events) FillVolumes();
                else Fill(0);
            }), App.UI.Front, AppSceneStory.TagName);
        var item = dialog.Object.First<UIDialogSortBtn6Item>()!;
        item.Label.Text = SysString.GetCommon(Common.DispCondition) ?? "";
        for (int i = 0; i < item.buttons.Length; i++)
        {
            // The loop's variable is shared by all handlers and ends at the button count, so each
            // handler needs a copy of its own.
            int index = i;
            item.buttons[i].Object.Active = i < names.Length;
            if (i < names.Length) item.buttons[i].SetLabel(names[i]);
            item.buttons[i].EnableButtonColor(i == chosen);
            item.buttons[i].SetDelegate(_ =>
            {
                chosen = index;
                // All buttons are switched off first, so that one stays lit.
                item.AllBtnSpriteOff();
                item.buttons[index].EnableButtonColor(true);
            });
        }
        dialog.InOnce();
    }

    /// <summary>The story so far: every act that is open.</summary>
    static void TellSoFar()
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.Info, SysString.GetStory(Words.St_CompanyFootstep), AppSceneStory.SoFarPath, UIDialog.Button.S_Mi,
            SysString.Close, _ => dialog.Out(), App.UI.Front, AppSceneStory.TagName).InOnce();
    }

    /// <summary>
    /// Gives null for a story without a summary.
    /// </summary>
    static StorySummaryData? SummaryOf(int story) => Screen.Summaries.summaryDatas.Find(one => one.event_id == story);

    /// <summary>
    /// Must be called only for a story that has a summary, since Init gets the result of SummaryOf
    /// without a check.
    /// </summary>
    void TellSummary()
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, SysString.GetStory(Words.St_StorySummary), AppSceneStory.SummaryPath, UIDialog.Button.S_Po,
            SysString.OK, _ => dialog.Out(), App.UI.Front, AppSceneStory.TagName);
        dialog.Object.First<DialogContL_StorySummary>()!.Init(SummaryOf(m_id)!);
        dialog.InOnce();
    }

    public void Choose(StoryVolume volume)
    {
        if (volume.Open)
        {
            ShowEpisodes(volume.Page == StoryPage.Acts ? StoryPage.Act : StoryPage.Event, volume.Id);
            return;
        }
        // In a section after the first, the message names the volume just before this one: with A,
        // B and C in the list, a tap on a locked C names B. If none stands before it, or in the
        // first section, the message gives what the first episode needs.
        if (StoryShelf.SectionOf(volume.Id) > 1 && Volumes.TakeWhile(one => one != volume).LastOrDefault() is { } before) Say(StoryShelf.Text(Words.St_Dialog_Text16, before.Title));
        else Say(StoryShelf.Text(Words.St_Dialog_Text01, volume.Episodes.FirstOrDefault()?.Needs));
    }

    /// <summary>
    /// The order of the tests matters. Open episodes are read whatever their type, events are asked
    /// about before experience is looked at, and WhyLocked gets what remains.
    /// </summary>
    public void Choose(StoryEntry entry)
    {
        if (entry.Open) Read(entry, entry.Type);
        else if (entry.Type == StoryType.Event) AskForBookmarks(entry);
        else if (entry.Experience.Needs > 0) TellExperience(entry);
        else Say(WhyLocked(entry));
    }

    /// <summary>The first pages of a story of the camp, for whoever hasn't its card.</summary>
    public void ChooseSample(StoryEntry entry) => Read(entry, StoryType.CampSample);

    /// <summary>
    /// Turns the entry's type into a sentence. Missing cards count as rarity 1 and missing names as
    /// id 0, so gaps in the tables don't stop the message. A backstage entry must have a card,
    /// because its first one is read.
    /// </summary>
    static string WhyLocked(StoryEntry entry)
    {
        switch (entry.Type)
        {
            case StoryType.Backstage:
                var card = SysMaster.GetCardObject(entry.Cards[0]);
                return StoryShelf.Text(Words.St_Dialog_Text03, SysString.GetRarityName(card?.rarity ?? 1), SysString.GetCardName(entry.Cards[0]), SysString.GetCommon(Common.Closeness), entry.Needs);
            case StoryType.Mini:
                var lesson = SysMaster.GetProgramLessonObject(entry.Program, entry.Story);
                string? program = SysString.GetD_Program(SysMaster.GetProgramObject(entry.Program)?.program_name_id ?? 0), name = SysString.GetD_Lesson(lesson?.lesson_name_id ?? 0);
                const int ofMission = 10, show = 8, showMission = 8017, lessonMission = 1033;
                // Episode 10 depends on a mission, whose name is chosen by the type of the
                // program. The others name a mastery: 60 for episode 2, 100 for episode 3 and 30
                // for the rest.
                return entry.Episode == ofMission
                    ? StoryShelf.Text(Words.St_Dialog_Text10, program, SysString.GetCommon(Common.Lesson), name,
                        StoryShelf.Named(FixedStringAppCategory.ID.D_Mission, SysMaster.GetProgramObject(entry.Program)?.program_type == show ? showMission : lessonMission))
                    : StoryShelf.Text(Words.St_Dialog_Text06, program, SysString.GetCommon(Common.Lesson), name, SysString.GetCommon(Common.Mastery), entry.Episode switch { 2 => 60, 3 => 100, _ => 30 });
            case StoryType.Cross or StoryType.Camp:
                string[] lines = StoryShelf.Lines(SysString.GetStory(entry.Type == StoryType.Cross ? Words.St_Dialog_Text13 : Words.St_Dialog_Text17), 2);
                // The text's first line is the heading and its second a pattern that is filled
                // once for each card, so two cards give three lines.
                return string.Join('\n', [lines[0], .. entry.Cards.Select(id => string.Format(lines[1], SysString.GetRarityName(SysMaster.GetCardObject(id)?.rarity ?? 1), SysString.GetCardName(id),
                    SysString.GetCharaFullName(SysMaster.GetCardObject(id)?.chara_id ?? 0)))]);
            default: return StoryShelf.Text(Words.St_Dialog_Text01, entry.Needs);
        }
    }

    static void Say(string text)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Caution, SysString.GetStory(Words.St_Dialog_Title02), text, _ => dialog.Out(), App.UI.Front, AppSceneStory.TagName).InOnce();
    }

    /// <summary>
    /// The same experience numbers go to the sentence and to the bar. Init comes before InOnce, so
    /// the dialog is filled when it appears.
    /// </summary>
    static void TellExperience(StoryEntry entry)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Caution, SysString.GetStory(Words.St_Dialog_Title02), AppSceneStory.OpenPath, UIDialog.Button.S_Po,
            SysString.OK, _ => dialog.Out(), App.UI.Front, AppSceneStory.TagName);
        dialog.Object.First<DialogContMStoryOpen>()!.Init(StoryShelf.Text(Words.St_Dialog_Text14, entry.Number, entry.Experience.Needs), entry.Experience.Has, entry.Experience.Needs);
        dialog.InOnce();
    }

    /// <summary>A story whose event is over opens for bookmarks; as long as the event runs, its points open it.</summary>
    void AskForBookmarks(StoryEntry entry)
    {
        const int bookmark = 15;
        int? chosen = SysUser.Instance.u_event_revival_select?.event_id;
        // An event also counts as running through its revival: the revival must be the one that
        // the player selected, must not have its end flag set, and must point back to this story's
        // event.
        var running = StoryShelf.RunningEvent(entry.Story)
            ?? (SysMaster.Instance.m_event ?? []).FirstOrDefault(one => one.event_ed_flag == 0 && one.event_id == chosen && SysMaster.GetEventRevivalObject(one.event_id)?.original_event_id == entry.Story);
        bool forBookmarks = (SysMaster.Instance.m_story_event ?? []).Any(row => row.event_story_id == entry.Story && row.bookmark_open_flag == 1);
        // Bookmarks are offered only when no such event runs and the table allows it. Otherwise a
        // message names the running event, or gives a fixed text if there is none.
        if (running != null || !forBookmarks)
        {
            Say(running != null ? StoryShelf.Text(Words.St_Dialog_Text11, SysString.GetD_Event(running.event_name_id)) : SysString.GetStory(Words.St_Dialog_Text12) ?? "");
            return;
        }
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, SysString.GetStory(Words.St_Dialog_Title06), StoryShelf.Text(Words.St_Dialog_Text09,
            SysString.GetItemName(bookmark), entry.Needs, SysString.GetCommon(Common.UnitSheet)), _ => dialog.Out(), _ => Unlock(entry, dialog), App.UI.Front, AppSceneStory.TagName);
        // Too few bookmarks disable the button but still show the price. Holding 3 when 3 are
        // needed is enough.
        if (SysUser.GetBookmarkItemCount() < entry.Needs) dialog.button.EnableRight(false);
        dialog.InOnce();
    }

    /// <summary>
    /// The work is nested: the request's follow-up closes the dialog, and the list is brought up to
    /// date after that. The badges, the new counts and the bookmark number all depend on what was
    /// just opened.
    /// </summary>
    void Unlock(StoryEntry entry, UIDialog dialog) => SysRequestStory.Eventopen(entry.Story, entry.Episode, SysRequest.Then(() => dialog.Out(_ =>
    {
        StaticMenu.Instance?.FooterBadgeCheckStory(true);
        CountNew();
        m_bookmarks.Text = SysUser.GetBookmarkItemCount().ToString();
        // Finds the opened episode's place, so that the list is filled from there. FindIndex gives
        // -1 if the episode isn't in the list, and Max turns that into the first row.
        Fill(Math.Max(Array.FindIndex(Episodes, one => one.Episode == entry.Episode), 0));
    })));

    /// <summary>
    /// Asks about voices only for the main story outside the first steps of the game, and
    /// AskForVoices gets Open to call with the answer. Other types, and the offered first episode,
    /// open at once with voices on.
    /// </summary>
    void Read(StoryEntry entry, int type)
    {
        if (Screen.Only > 0) TutorialMainManager.Instance?.OffFilter();
        if (Screen.Only == 0 && type == StoryType.Main) this.Run(AskForVoices(entry, Open));
        else Open(true);

        // The type is a parameter of Read and not taken from the entry, because a sample is opened
        // under another type than its entry has.
        void Open(bool voices) => AppSceneStoryMain.Open(type, entry.Story, entry.Episode, voices ? 1 : 0, entry.Program, (int)m_page);
    }
}
