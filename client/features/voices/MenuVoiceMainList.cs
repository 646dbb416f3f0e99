using ItemData = Quorel.Features.Voices.MenuVoiceDataList.ItemData;
using Type = Quorel.Core.Sys.MypageVoiceType;

namespace Quorel.Features.Voices;

/// <summary>The list of one character's voice lines.</summary>
public sealed class MenuVoiceMainList : Component
{
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] MenuVoiceMainListSort m_sort = null!;
    [Authored] CommonButton m_back = null!;
    [Authored] Label m_blank = null!;

    MenuVoiceDataList m_data = null!;
    MenuVoiceMainListVoice m_voice = null!;

    /// <summary>The character whose lines are listed, or 0 while the player chooses a character.</summary>
    public int CharaId { get; private set; }

    public int PlayVoiceId => m_voice.PlayVoiceId;

    public void Init(MenuVoiceDataList data)
    {
        m_data = data;
        m_voice = Object.Add<MenuVoiceMainListVoice>();
        m_voice.VoiceStateChanged = () =>
        {
            if (m_list.IsLive()) m_list.OnRefresh();
        };
        m_back.SetDelegate(static _ => MenuVoiceMain.Instance.BackSelect());
    }

    public void SetUp(int charaId)
    {
        CharaId = charaId;
        m_sort.SetUp(m_data.Sort(charaId),
            [.. m_data[charaId].Select(static voice => voice.year).Distinct()], changeSort);
        changeSort();
    }

    public void Out()
    {
        Stop();
        CharaId = 0;
    }

    public void Stop() => m_voice.Stop();

    void changeSort()
    {
        int[] lines = m_data.Sort(CharaId).GetSortList(m_data[CharaId]);
        m_list.Fill(MenuVoiceListItemMain.Path, lines, AppSceneMenuVoice.TagName);
        // The text tells whether the filter hides all lines, or the character has none.
        m_blank.Text = lines.Length > 0 ? "" : (m_data[CharaId].Any() ? Vo_BlankText01 : Vo_BlankText02).Text();
    }

    public ItemData FindLine(int voiceId) => m_data[CharaId].First(voice => voice.voiceId == voiceId);

    /// <summary>
    /// Downloads a line and plays it, even when a file is missing, because most cue sheets have only one of the two.
    /// </summary>
    public void Play(ItemData voice) =>
        SysDownload.DownloadThen(this, AppSceneMenuVoice.TagName,
            [voice.sound.cueSheetBankDownloadPath, voice.sound.cueSheetStreamDownloadPath],
            () => StartVoice(voice), () => StartVoice(voice));

    void StartVoice(ItemData voice)
    {
        if (CharaId != voice.mVoice.chara_id || !m_voice.Play(voice)) return;
        MenuVoiceMain.Instance.ShowHeardLine(voice);
        m_list.OnRefresh();
    }
}

/// <summary>A row with a voice line. The player can play the line, or still has to get it at the exchange.</summary>
public sealed class MenuVoiceListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice_Item_Voice";

    const string TypeSeason = "Mn_VoiceType01", TypeBirthday = "Mn_VoiceType02";

    [Authored] Sprite m_kind = null!, m_audio = null!;
    [Authored] Label m_title = null!, m_text = null!;
    [Authored] SceneObject m_lit = null!, m_grey = null!, m_new = null!, m_lock = null!;
    [Authored] CommonButton m_play = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int id)
    {
        var voiceList = MenuVoiceMain.Instance.List;
        var voice = MenuVoiceMain.Instance.List.FindLine(id);
        bool isOwned = voice.getFlg, isPlaying = voiceList.PlayVoiceId == id;
        m_kind.Name = voice.Type is Type.CharacterBirthday or Type.UserBirthday ? TypeBirthday : TypeSeason;
        m_kind.Object.Active = voice.Type != Type.Others;
        m_title.Text = SysString.GetVoicePackageTitleName(voice.mVoice.voice_package_id);
        string line = (voice.mVoice.serif ?? "").Replace("\r", "").Replace('\n', ' ');
        m_text.Text = $"{MenuVoiceDialogFilter.YearName(voice.year)}, “{line}”";
        m_text.ShortenToFit("...”");
        m_lit.Active = isPlaying;
        m_grey.Active = !isOwned;
        m_new.Active = MenuVoiceMain.Instance.Data.IsNew(voice);
        m_lock.Active = !isOwned;
        m_play.Object.Active = isOwned;
        m_audio.Name = isPlaying ? SpriteNames.PlayingButton : SpriteNames.SilentButton;
        m_play.SetDelegate(_ => OnPress());
        TouchEvents.Of(m_row).Click = _ => OnPress();

        void OnPress()
        {
            if (!isOwned) MenuVoiceDialogNotGet.In();
            else if (isPlaying) voiceList.Stop();
            else voiceList.Play(voice);
        }
    }
}

/// <summary>Tells the player that the exchange has the line, and leads there.</summary>
public static class MenuVoiceDialogNotGet
{
    public static void In() =>
        UIDialogManager.OfferChoice(UIDialog.Icon.Info, Vo_Dialog_Title02.Text(), Vo_Dialog_Text01.Text(),
            new(SysString.Close), new(Vo_ToExchange.Text(), LeaveForExchange), AppSceneMenuVoice.TagName);

    static void LeaveForExchange() => MenuVoiceMain.Instance.Leave(
        static () => Exchange.AppSceneExchange.Next(Exchange.AppSceneExchange.TabType_Ex.Voice));
}
