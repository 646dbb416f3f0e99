/*
 * Builds the page with the candidates of a vote and the player's favourite. SetUp stores the page
 * in Instance and the data in Data before it starts the list, because the items look up both when
 * they are filled. A tap on an item returns to the page through ClickItem, which leaves for the
 * candidate's own screen. The favourite's part looks after its voice: SetUp adds the cue sheet,
 * PlayVoice and StopVoice use it, and Remove gives it back.
 */
using Quorel.Features.Event.Top;
using Quorel.Features.Lesson;
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Vote;

/// <summary>The candidates at the right, the favourite at the left, and the ways to the counts and to help.</summary>
public sealed class EventVoteChrSelectMain : ScreenPage
{
    public const string Path = "Prefab/UI/Event/Event_Vote_ChrSelect";

    [Authored] EventVoteChrSelectMainFavorite m_favorite = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_title = null!, m_updateTime = null!;
    [Authored] CommonButton m_btnAnnounce = null!, m_btnHelp = null!, m_btnHowto = null!;

    /// <summary>
    /// The page whose SetUp ran last. List items get nothing but an index, so this is their way to
    /// the data and to ClickItem.
    /// </summary>
    public static EventVoteChrSelectMain Instance { get; private set; } = null!;
    public EventVoteChrSelectData Data { get; private set; } = null!;
    public EventVoteChrSelectMainFavorite Favorite => m_favorite;

    public void SetUp(EventVoteChrSelectData data)
    {
        (Instance, Data) = (this, data);
        // The end of the vote changes the texts of the title bar and the heading, and hides the
        // update time and the two help buttons.
        bool over = data.Section == Sys.VoteSection.End;
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Ev_Title05), Text(over ? Words.Ev_Title03_FlowText02 : Words.Ev_Title09_FlowText01),
            Text(over ? Words.Ev_Title03_FlowText04 : Words.Ev_Title09_FlowText02), over ? null : Text(Words.Ev_Title09_FlowText03));
        m_title.Text = Text(over ? Words.Ev_Vo_Heading02 : Words.Ev_Vo_Heading01);
        m_updateTime.Text = !over && data.UpDateTime is { } counted
            ? Text(Words.Ev_InfoSet03, EventVoteChrSelectData.Day(counted), EventVoteChrSelectData.Hour(counted)) : "";
        m_favorite.SetUp(data);
        // The list knows numbers, not candidates: a length of 3 gives 0, 1 and 2, and each item
        // fetches its own candidate by that index.
        m_list.OnStart(EventVoteChrSelectItemMain.Path, [.. Enumerable.Range(0, data.CharaLength)], AppSceneEventVoteChrSelect.TagName);
        m_btnHelp.Object.Active = m_btnHowto.Object.Active = !over;
        // Line breaks are taken out so that the words run on in one line. Page does the same for
        // its title.
        m_btnHelp.Object.First<Label>()!.Text = Text(Words.Ev_Vo_Btn02).Replace("\n", "");
        m_btnHelp.SetDelegate(_ => Page(AppWebViewManager.Instance?.cheerPointDescriptionURL, Words.Ev_Vo_Btn02));
        m_btnHowto.SetDelegate(static _ => AppSceneEventVoteChrSelect.Instance!.TutorialSub.In(null, false));
        m_btnAnnounce.Object.First<Label>()!.Text = Text(data.ResultFinal ? Words.Ev_Vo_Btn03 : Words.Ev_Vo_Btn01);
        m_btnAnnounce.SetDelegate(_ => Announce());
    }

    /// <summary>A count has a page once it has been read out. Before that there is only its day.</summary>
    void Announce()
    {
        // ResultInterval alone decides between page and message, while ResultFinal merely chooses
        // the title of the page. In the message the day stays blank if the data has no date.
        if (Data.ResultInterval)
        {
            Page(AppWebViewManager.Instance?.cheerResultURL, Data.ResultFinal ? Words.Ev_Vo_Btn03 : Words.Ev_Vo_Btn01);
            return;
        }
        string when = Data.MiddleResultDate is { } date ? $"{EventVoteChrSelectData.Day(date)}, {EventVoteChrSelectData.Hour(date)}" : "";
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, Text(Words.Ev_Vo_Btn01), Text(Words.Ev_Dialog_Text12, when), _ => dialog.Out(),
            App.UI.Front, AppSceneEventVoteChrSelect.TagName);
        dialog.InOnce();
    }

    /// <summary>
    /// A missing address becomes an empty string, so a missing web view manager doesn't keep the
    /// dialog from being made.
    /// </summary>
    void Page(string? url, Words title)
    {
        var page = UIDialogManager.CreateWebViewParameter(null, UIDialog.ParameterType.EventVote, url ?? "", Data.EventId,
            AppSceneEventVoteChrSelect.TagName);
        page.SetTitleText(Text(title).Replace("\n", ""));
        page.InOnce();
    }

    public void ClickItem(EventVoteChrSelectData.CharaData one) =>
        Leave(() => AppSceneEventVoteChrMain.SceneNext(Data.EventId, one.charaId));

    /// <summary>
    /// Stops the line when the page is left, so that it doesn't run on into the next screen. The
    /// cue sheet stays loaded until Remove.
    /// </summary>
    protected override void Leaves() => m_favorite.StopVoice();

    /// <summary>
    /// Words that aren't found count as empty. The text goes through string.Format even without
    /// arguments, so a brace that shall be seen has to be doubled in the words. The candidate's
    /// page uses this method too.
    /// </summary>
    public static string Text(Words text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
}

/// <summary>A face that can be voted for.</summary>
public sealed class EventVoteChrSelectItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Event/Event_Vote_ChrSelect_Item";

    [Authored] Picture m_texture = null!;
    [Authored] Sprite m_strip = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject m_markUp = null!, m_markTitle = null!;
    [Authored] CommonButton m_button = null!;

    public override void InsideCallBack(int index)
    {
        const string tag = AppSceneEventVoteChrSelect.TagName;
        var main = EventVoteChrSelectMain.Instance;
        // For an index without a candidate the item is left just as it is.
        if (main.Data.GetChara(index) is not { } one) return;
        m_texture.Texture = AppResourceManager.Load<Texture>(EventVoteChrSelectData.PathIcon(one.charaId), tag);
        if (LessonMainDataAsset.PlateOf(one.charaId, tag) is { } colour) m_strip.Tint = colour;
        m_name.Text = SysString.GetCharaFirstName(one.charaId);
        // The mark needs a rise above 0 and a vote that still runs; the mark for the title beside
        // it stays after the end.
        m_markUp.Active = one.rankUp > 0 && main.Data.Section != Sys.VoteSection.End;
        m_markTitle.Active = one.getTitle;
        m_button.SetDelegate(_ => main.ClickItem(one));
    }

    public override void OutsideCallBack(int index) { }
}

/// <summary>The one for whom the player cheers most. A tap lets the line be heard again.</summary>
public sealed class EventVoteChrSelectMainFavorite : CommonAnimatorObject
{
    [Authored] Picture m_texture = null!;
    [Authored] CommonButton m_charactor = null!;
    [Authored] SceneObject m_heading = null!, m_balloon = null!;
    [Authored] Label m_text = null!, m_name = null!;
    [Authored] Sprite m_plate = null!;

    EventVoteChrSelectData.FavoriteData m_data = null!;
    AppCueSheet? m_voice;

    public void SetUp(EventVoteChrSelectData data)
    {
        const string tag = AppSceneEventVoteChrSelect.TagName;
        m_data = data.Favorite;
        // Two conditions must hold for the heading: the vote hasn't ended, and IsMember is true.
        // When IsMember is false the picture can't be tapped either.
        m_heading.Active = data.Section != Sys.VoteSection.End && data.IsMember;
        m_texture.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(m_data.cardId), tag);
        (m_name.Text, m_text.Text) = (SysString.GetCharaFirstName(m_data.charaId), m_data.text);
        m_balloon.Active = m_data.text != "";
        if (LessonMainDataAsset.PlateOf(m_data.charaId, tag) is { } colour) m_plate.Tint = colour;
        if (data.IsMember) m_charactor.SetDelegate(_ => PlayVoice());
        else m_charactor.Disable();
        // Without a sheet name nothing is added, and without a manager there is no handle. m_voice
        // is then null, and playing and stopping do nothing.
        if (m_data.voiceCueSheet != "") m_voice =
            AppCueSheetManager.Instance?.addCueSheetList(m_data.voiceCueSheet, false, $"{m_data.voiceType}/{m_data.voiceCueSheet}");
    }

    public void PlayVoice()
    {
        // Stopping first makes a second tap start the line again instead of laying it over the one
        // still running.
        StopVoice();
        m_voice?.playVoice(m_data.voiceCueName);
    }

    public void StopVoice() => m_voice?.stop();

    /// <summary>
    /// The voice is stopped before its sheet goes. Clearing the handle means that a second call
    /// doesn't remove the sheet again.
    /// </summary>
    public void Remove()
    {
        StopVoice();
        if (m_voice != null) AppCueSheetManager.Instance?.removeCueSheet(m_data.voiceCueSheet);
        m_voice = null;
    }
}
