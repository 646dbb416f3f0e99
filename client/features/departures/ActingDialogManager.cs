/*
 * Builds the board's dialogs through UIDialogManager and keeps no state of its own. The plain
 * notices only inform, while the others hand the player's answer back through callbacks, so saving
 * a filter or resuming a lesson is left to the caller. Resources are requested under the board's
 * tag unless a caller passes its own.
 */
using Filter = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item.Button;
using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Features.Departures;

/// <summary>Opens the dialogs of the departures board, where the player picks a play.</summary>
public static class ActingDialogManager
{
    static Tag TagName => AppSceneActing.TagName;

    /// <summary>
    /// Shown when the player presses a closed play in the middle of the wheel, unless it is the
    /// play to be continued.
    /// </summary>
    public static void InClosedLesson() => Tell(Ac_Dialog_Title05, Ac_Dialog_Text05);
    /// <summary>
    /// Answers a press on the greyed-out event tab while events are closed; a rookie gets
    /// InConditionEventDialog instead.
    /// </summary>
    public static void InEndEventDialog() => Tell(Ac_Dialog_Title03, Ac_Dialog_Text03);

    /// <summary>
    /// Tells the player that the lesson being cast has closed meanwhile: its event, its own time or its weekday is
    /// over.
    /// </summary>
    public static void InLateLesson(int program_id, int lesson_id, Action onRead)
    {
        // A play without an event gives false here, so only its lesson type decides the words.
        bool isEventOver = SysMaster.GetEventObject(program_id) is { } eventRow && SysMaster.HasEnded(eventRow);
        var lessonType = ActingUtil.TypeOf(SysMaster.GetProgramLessonObject(program_id, lesson_id));
        // The order matters: a daily lesson whose event has ended matches the first case and gets
        // the event's text, not Ac_LessonLeft.
        var (title, text) = lessonType switch
        {
            _ when isEventOver => (Ac_Pop06, Ac_Title06_FlowText01),
            ActingUtil.LessonType.Daily => (Ac_Pop06, Ac_LessonLeft),
            _ => (Ac_Dialog_Title05, Ac_Dialog_Text05),
        };
        // Calls UIDialogManager directly because the local Tell has no way to pass onRead.
        UIDialogManager.Tell(UIDialog.Icon.Caution, title.Text(), text.Text(), TagName, onRead);
    }

    static void Tell(Words title, Words text) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title.Text(), text.Text(), TagName);

    /// <param name="openMissions">Leads to the missions that open events.</param>
    public static void InConditionEventDialog(Action openMissions, Tag? tagName = null) =>
        UIDialogManager.OfferChoice(UIDialog.Icon.Caution, Ac_Dialog_Title04.Text(), Ac_Dialog_Text04.Text(),
            new(SysString.Close), new(Common.ToRookieChallenge.Text(), openMissions), tagName ?? TagName);

    /// <summary>Asks about the interrupted lesson.</summary>
    public static void InStopLessonDialog(int program_id, int lesson_id,
        Action onGivenUp, Action onResumed, Tag? tagName = null)
    {
        var dialog = UIDialogManager.CreateStopLesson(_ => onGivenUp(), _ => onResumed(), tagName ?? TagName);
        // Subscribed before the dialog opens, so that its object is discarded once it has finished
        // moving out.
        dialog.FinishOut += dialog.Object.Discard;
        dialog.In(program_id, lesson_id);
    }

    /// <summary>Opens the web page with an event's daily lessons.</summary>
    public static void InWebViewLessonSchedule(int event_id)
    {
        var page = UIDialogManager.CreateWebViewParameter(animeFinishDel: null, UIDialog.ParameterType.EventVote,
            AppWebViewManager.Instance?.dailyLessonURL ?? "", event_id, TagName);
        page.SetTitleText(Ac_LessonSchedule.Text());
        page.InOnce();
    }

    /// <param name="onChosen">Called with the chosen filters after OK.</param>
    public static void InFilterDialog(Action<List<Enum>> onChosen)
    {
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Ac_Dialog_Title06.Text(),
            GetFilterDialogState(), onChosen, App.UI.Front, TagName);
        // Marks the stored choice before opening. ActingMain.onFilter stores each new choice,
        // which is how the next opening shows it.
        dialog.SetEnumList(ActingUtil.GetFilterEnumList());
        dialog.InOnce();
    }

    /// <summary>
    /// The empty places keep the "all" buttons apart. With a row length of 2, the eight class
    /// entries form four rows: Spring and Summer, Autumn and Winter, Mix and a gap, a gap and
    /// "all". Removing one gap would shift "all" to another column.
    /// </summary>
    public static UIDialogFilterScroll.State GetFilterDialogState() =>
        new(new(SysString.Act ?? "", GetRowLength: 1, IsMultiPress: true, IsDoublePress: true,
                Button(Sys.Filter.Act.Act1, SysString.ActNum01),
                Button(Sys.Filter.Act.Act2, SysString.ActNum02),
                Filter.EmptyPlace,
                All(Sys.Filter.Act.All)),
            new(SysString.ClassType ?? "", GetRowLength: 2, IsMultiPress: true, IsDoublePress: true,
                Button(Sys.Filter.Class.Spring, SysString.ClassSpring),
                Button(Sys.Filter.Class.Summer, SysString.ClassSummer),
                Button(Sys.Filter.Class.Autumn, SysString.ClassAutumn),
                Button(Sys.Filter.Class.Winter, SysString.ClassWinter),
                Button(Sys.Filter.Class.Mix, SysString.ClassMix),
                Filter.EmptyPlace,
                Filter.EmptyPlace,
                All(Sys.Filter.Class.All)));

    static Filter Button(Enum value, string? caption) => new(value, caption ?? "");
    static Filter All(Enum value) => new(value, SysString.All ?? "", IsAll: true);
}
