/*
 * Edits the options in memory and writes them out on request. OnAwake must come first: it gathers
 * the controls in m_volumes and m_yesNoOptions, the tables over which loading, saving and
 * resetting loop. OnInit then fills the controls from the saved values, and the handlers change
 * only controls and fields. SetOptionValue stores these on the device and sends the auto-lock bits
 * to the server, while CanselOptionValue only has to restore the volumes, which were heard live.
 */
namespace Quorel.Features.Menu;

/// <summary>
/// The content of the options' dialog, on three pages. Everything is saved together with OK; until then only the
/// volumes have an effect.
/// </summary>
public sealed class DialogContWOptionMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContW_Option";
    const int SoundPage = 0, DevicePage = 1, OthersPage = 2;
    const int Yes = 1, No = 0;
    const string EffectSampleCue = "2";

    /// <summary>
    /// Enum.GetValues sorts by number, and the position here is also the button's index in m_speed.
    /// The buttons must therefore stand in that order, or a press would choose another speed than
    /// the one it shows.
    /// </summary>
    static readonly SysOption.OptionTextSpeed[] s_speeds = Enum.GetValues<SysOption.OptionTextSpeed>();

    [Authored] CommonDialogTabButton[] m_tab = [];
    [Authored] SceneObject[] m_page = [];
    [Authored] CommonButton m_default = null!;
    [Authored] ScrollBar m_music = null!, m_effects = null!, m_voices = null!;
    [Authored] Label m_musicNum = null!, m_effectsNum = null!, m_voicesNum = null!;
    [Authored] OptionChoices m_performance = null!, m_production = null!, m_rotation = null!;
    [Authored]
    OptionChoices m_speed = null!, m_push = null!, m_systemVoice = null!, m_cardLock = null!, m_voiceDl = null!,
        m_lpSp = null!, m_notice = null!;
    [Authored] TextSample m_sample = null!;
    [Authored] CommonButton m_titleScreen = null!;
    [Authored] UIScrollViewCamera m_view = null!;

    /// <summary>A pair of choices: the first one stands for 1, the other for 0.</summary>
    sealed record YesNoOption(OptionChoices Row, string Key, Func<int> GetSaved)
    {
        const int YesButton = 0, NoButton = 1;
        public int Value { get; private set; }

        /// <summary>
        /// Changes only the memory and the lit button; SetOptionValue writes Value later. Numbers
        /// and buttons run in opposite directions: value 1 lights button 0, and any other value
        /// lights button 1.
        /// </summary>
        public void Set(int value)
        {
            Value = value;
            Row.LightButton(value == Yes ? YesButton : NoButton);
        }
    }

    sealed record Volume(ScrollBar Bar, Label Number, string Key, Func<float> GetSaved)
    {
        /// <summary>
        /// The cast cuts off the fraction instead of rounding, so a bar at 0.759 shows 75.
        /// </summary>
        public void ShowNumber() => Number.Text = ((int)(Bar.Value * 100)).ToString(CultureInfo.InvariantCulture);
    }

    Volume[] m_volumes = [];
    YesNoOption[] m_yesNoOptions = [];
    IReadOnlyList<int> m_titleScreens = [];
    AppCueSheet? m_basicSheet, m_voiceSheet;
    string m_voiceCue = "";
    float m_textSpeed;
    int m_autoLockedRarities, m_oldAutoLockedRarities, m_oldPushOption, m_titleScreenId, m_openPage;

    public void OnAwake(IReadOnlyList<int> titleScreens)
    {
        m_titleScreens = titleScreens;
        m_basicSheet = AddSheet(SysSound.GetBasic());
        m_voiceSheet = AddSheet(SysSound.GetVolumeVoice());
        m_volumes =
        [
            new(m_music, m_musicNum, SysOption.localKeyVolumeBgm, SysOption.GetOptionVolumeBgm),
            new(m_effects, m_effectsNum, SysOption.localKeyVolumeSe, SysOption.GetOptionVolumeSe),
            new(m_voices, m_voicesNum, SysOption.localKeyVolumeVoice, SysOption.GetOptionVolumeVoice),
        ];
        foreach (var volume in m_volumes) volume.Bar.Changed += volume.ShowNumber;
        // Music follows the bar while it moves. Effects and voices are sampled on release instead,
        // so one drag doesn't start a sample at each step.
        m_music.Changed += () => AppBgmManager.Instance?.ChangeVolume(m_music.Value);
        OnRelease(m_effects, () => m_basicSheet?.playSeOption(EffectSampleCue, m_effects.Value));
        OnRelease(m_voices, PlayVoiceSample);

        m_yesNoOptions =
        [
            new(m_performance, SysOption.localKeyPerformance, SysOption.GetOptionPerformance), // the frame rate
            new(m_production, SysOption.localKeyProduction, SysOption.GetOptionProduction), // fine backgrounds
            new(m_rotation, SysOption.localKeyScreenRot, SysOption.GetOptionScreenRot),
            new(m_push, SysOption.localKeyPush, SysOption.GetOptionPush),
            new(m_systemVoice, SysOption.localKeySystemVoice, SysOption.GetOptionSystemVoice),
            new(m_notice, SysOption.localActivityNotice, SysOption.GetOptionActivityNotice),
            new(m_voiceDl, SysOption.localKeyVoiceDl, SysOption.GetOptionVoiceDl),
            new(m_lpSp, SysOption.localKeyLpSp, SysOption.GetOptionLpSp),
        ];
        foreach (var yesNoOption in m_yesNoOptions)
            yesNoOption.Row.Pressed = choice => yesNoOption.Set(choice == 0 ? Yes : No);
        m_speed.Pressed = choice => SetSpeed((float)s_speeds[choice]);
        // The shift binds before the XOR, so a press flips just the bit of its own rarity. With
        // bits 0011, pressing index 2 gives 0111, and pressing index 0 after that gives 0110.
        m_cardLock.Pressed = rarityIndex => SetAutoLock(m_autoLockedRarities ^ 1 << rarityIndex);
        // The field is read at the moment of the press, so the chooser opens with a choice that
        // was made earlier but isn't saved yet.
        m_titleScreen.SetDelegate(_ => DialogContWTitleScreenScroll.Open(m_titleScreens, m_titleScreenId,
            pictureId => m_titleScreenId = pictureId));
        // When the server names the title screen's picture, or there is only one, the player can't choose.
        if (SysMaster.Instance.m_title_background is { Length: > 0 } || titleScreens.Count < 2) m_titleScreen.Disable();
        for (int i = 0; i < m_tab.Length; i++)
        {
            // Each handler needs its own copy. The loop has a single i, which would equal
            // m_tab.Length in all handlers by the time a tab is pressed.
            int page = i;
            m_tab[i].SetDelegate(_ => ShowPage(page));
        }
        m_default.SetDelegate(_ => AskDefaults());
        ShowPage(SoundPage);
    }

    /// <summary>Shows the saved options. This is called each time before the dialog opens.</summary>
    public void OnInit()
    {
        foreach (var volume in m_volumes)
        {
            volume.Bar.Value = volume.GetSaved();
            // A bar whose value is the same raises no event, so its number is written here.
            volume.ShowNumber();
        }
        foreach (var yesNoOption in m_yesNoOptions) yesNoOption.Set(yesNoOption.GetSaved());
        // Kept for SetOptionValue, which touches the push service only when this option has
        // changed.
        m_oldPushOption = SysOption.GetOptionPush();
        SetSpeed(SysOption.GetOptionTextSpeed());
        // Without an option row from the server, the default counts as the old value. Saving an
        // unchanged default therefore sends no request.
        m_oldAutoLockedRarities = SysUser.Instance.u_option?.auto_card_lock_bit ?? SysOption.optionCardLockDefault;
        SetAutoLock(m_oldAutoLockedRarities);
        m_titleScreenId = SysOption.GetTitleScreenId();
    }

    /// <summary>Saves all options and puts them into effect at once.</summary>
    /// <param name="onSaved">Called when the server has saved its part, too.</param>
    public void SetOptionValue(Action onSaved)
    {
        // These writes must come before the steps below, which read the options back through
        // SysOption and would otherwise apply the old values.
        foreach (var volume in m_volumes) AppSaveDataManager.SetFloat(volume.Key, volume.Bar.Value);
        foreach (var yesNoOption in m_yesNoOptions) AppSaveDataManager.SetInt(yesNoOption.Key, yesNoOption.Value);
        AppSaveDataManager.SetFloat(SysOption.localKeyTextSpeed, m_textSpeed);
        AppSaveDataManager.SetInt(SysOption.localKeyTitleScreen, m_titleScreenId);
        AppSaveDataManager.Save();

        ApplySavedVolumes();
        SysOption.SetLandscape();
        SysOption.SetFrameRate();
        StaticMenu.Instance?.BgHighQuality(SysOption.GetOptionProduction());
        if (SysOption.GetOptionPush() is var pushOption && pushOption != m_oldPushOption)
        {
            PushServiceManager.Instance?.EnablePushService(pushOption == Yes);
            if (pushOption == No) LocalNotificationsManager.Instance?.LocalPushCancel();
            // The next answer of the server would plan the notices, too, but the game may be closed before.
            else AppUser.Instance!.PlanStaminaNotices();
        }
        // With unchanged bits no request is needed and the callback runs at once. Otherwise it
        // waits for the server's success, but the options on the device are already saved by then,
        // whatever the answer is.
        if (m_autoLockedRarities == m_oldAutoLockedRarities) onSaved();
        else SysRequestOption.Update(m_autoLockedRarities, SysRequest.OnSuccess(onSaved));
    }

    /// <summary>Puts the volumes back to what they were before the dialog.</summary>
    public void CanselOptionValue() => ApplySavedVolumes();

    /// <summary>
    /// Works for both ways out of the dialog because it reads saved values: after SetOptionValue
    /// these are the new ones, after a cancel the old ones. Stopping the voice sheet ends a sample
    /// that is still playing.
    /// </summary>
    void ApplySavedVolumes()
    {
        AppBgmManager.Instance?.ChangeVolume(SysOption.GetOptionVolumeBgm());
        m_basicSheet.LiveOrNull()?.changeVolume(SysOption.GetOptionVolumeSe());
        m_voiceSheet.LiveOrNull()?.changeVolume(SysOption.GetOptionVolumeVoice());
        m_voiceSheet.LiveOrNull()?.stop();
    }

    void ShowPage(int page)
    {
        m_openPage = page;
        // Tabs and pages share their index, so m_tab needs at least as many entries as m_page.
        for (int i = 0; i < m_page.Length; i++)
        {
            m_page[i].Active = i == page;
            m_tab[i].EnableTabColor(i == page);
        }
        // Comes after the loop, when the page has already been made active.
        if (page == OthersPage) m_view.RepositionNow();
    }

    /// <summary>
    /// The enum's number is itself the speed. Casting back to find the button drops any fraction,
    /// and a number that the enum lacks gives index -1.
    /// </summary>
    void SetSpeed(float speed)
    {
        m_textSpeed = speed;
        m_speed.LightButton(Array.IndexOf(s_speeds, (SysOption.OptionTextSpeed)speed));
        m_sample.Play(speed);
    }

    /// <param name="rarityBits">The rarities whose new cards are locked at once. Bit 0 is the lowest one.</param>
    void SetAutoLock(int rarityBits)
    {
        m_autoLockedRarities = rarityBits;
        m_cardLock.LightButtons(rarityBits);
    }

    void PlayVoiceSample()
    {
        // Without a live sheet, a loaded data set or at least one cue name, the release stays
        // silent.
        if (m_voiceSheet.LiveOrNull() is not { } sheet
            || AppResourceManager.Load<VolumeDataSet>(VolumeDataSet.AssetPath, AppSceneMenu.TagName)?.cueNameList
                is not { Count: > 0 } cues)
            return;
        // The previous sample is cut off so that quick releases don't overlap. The name is empty
        // only until the first sample has been played.
        if (m_voiceCue != "") sheet.forceStop(m_voiceCue);
        m_voiceCue = cues[Random.Shared.Next(cues.Count)];
        sheet.playVoiceOption(m_voiceCue, m_voices.Value);
    }

    /// <summary>
    /// Asks whether to put the options on the open page back to how they were on the first day. The option about event
    /// rewards stays as it is.
    /// </summary>
    void AskDefaults()
    {
        var (title, text) = m_openPage switch
        {
            SoundPage => (Op_Dialog_Title01, Op_Dialog_Text01),
            DevicePage => (Op_Dialog_Title02, Op_Dialog_Text02),
            _ => (Op_Dialog_Title03, Op_Dialog_Text03),
        };
        UIDialogManager.Ask(UIDialog.Icon.Caution, title.Text(), text.Text(),
            new(SysString.Cancel), new(SysString.Yes, SetDefaults), AppSceneMenu.TagName, App.UI.Fore);
    }

    /// <summary>
    /// Resets the controls of the open page only. Nothing is stored here, so the player can still
    /// cancel.
    /// </summary>
    void SetDefaults()
    {
        switch (m_openPage)
        {
            case SoundPage:
                // A bar whose value changes raises its event, which updates the number and, for
                // music, the volume that is heard.
                foreach (var volume in m_volumes) volume.Bar.Value = SysOption.optionVolumeDefault;
                break;
            case DevicePage:
                Set(Yes, m_performance, m_production, m_rotation); // the frame rate, fine backgrounds, turning
                break;
            default:
                Set(Yes, m_push, m_systemVoice, m_voiceDl);
                Set(No, m_lpSp);
                SetSpeed((float)SysOption.OptionTextSpeed.Normal);
                SetAutoLock(SysOption.optionCardLockDefault);
                m_titleScreenId = SysOption.optionTitleScreenDefault;
                break;
        }

        void Set(int value, params ReadOnlySpan<OptionChoices> rows)
        {
            // Options are found by their row, so value and lit button change together. A row that
            // isn't in m_yesNoOptions is passed over without notice.
            foreach (var option in m_yesNoOptions) if (rows.Contains(option.Row)) option.Set(value);
        }
    }

    /// <summary>
    /// Gives null when there is no cue sheet manager, which is why both sheet fields are nullable.
    /// </summary>
    static AppCueSheet? AddSheet(SysSound.CueSheetInfo sheet) =>
        AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, sheet.cueSheetPath);

    static void OnRelease(ScrollBar bar, Action onReleased)
    {
        // The finger can come up from the thumb or from the track, so both are watched. The event
        // reports press and release alike, and only the release counts.
        foreach (var part in (Widget[])[bar.Thumb!, bar.Track!])
            TouchEvents.Of(part).Press += (_, isDown) =>
            {
                if (!isDown) onReleased();
            };
    }
}
