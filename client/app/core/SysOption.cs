namespace Quorel.Core;

/// <summary>
/// The player's options, kept in the settings. Code that changes them there saves the settings, then applies rotation
/// and frame rate.
/// </summary>
public static class SysOption
{
    public const string localKeyVolumeBgm = "Option_Volume_Bgm", localKeyVolumeSe = "Option_Volume_Se",
        localKeyVolumeVoice = "Option_Volume_Voice", localKeyPerformance = "Option_Performance",
        localKeyProduction = "Option_Production", localKeyScreenRot = "Option_ScreenRot",
        localKeyTextSpeed = "Option_TextSpeed", localKeyPush = "Option_Push",
        localKeySystemVoice = "Option_SystemVoice", localKeyVoiceDl = "Option_VoiceDl",
        localActivityNotice = "Option_ActivityNotice", localKeyJukebox1 = "Option_Jukebox_1",
        localKeyJukebox2 = "Option_Jukebox_2", localKeyJukebox3 = "Option_Jukebox_3",
        localKeyTitleScreen = "Option_TitleScreen", localKeyLpSp = "Option_LpSp";
    public const float optionVolumeDefault = 0.5f;

    /// <summary>The speed at which a story's text appears. With Bulk the whole text is there at once.</summary>
    public enum OptionTextSpeed { Slow = 5, Normal = 10, Fast = 15, Bulk = 100 }

    /// <summary>The first value of the option that locks new cards. The server keeps this option.</summary>
    public const int optionCardLockDefault = Sys.CardLockDefault;

    /// <summary>The title picture's number while none has been chosen, and the one that a reset chooses.</summary>
    public const int optionTitleScreenInit = 0, optionTitleScreenDefault = 1;

    // The player's options: volumes are numbers from 0 to 1, and switches are 1 or 0.
    public static float GetOptionVolumeBgm() => AppSaveDataManager.GetFloat(localKeyVolumeBgm, optionVolumeDefault);
    public static float GetOptionVolumeSe() => AppSaveDataManager.GetFloat(localKeyVolumeSe, optionVolumeDefault);
    public static float GetOptionVolumeVoice() => AppSaveDataManager.GetFloat(localKeyVolumeVoice, optionVolumeDefault);
    public static int GetOptionPerformance() => AppSaveDataManager.GetInt(localKeyPerformance, 1); // the frame rate
    public static int GetOptionProduction() => AppSaveDataManager.GetInt(localKeyProduction, 1); // fine backgrounds
    public static int GetOptionScreenRot() => AppSaveDataManager.GetInt(localKeyScreenRot, 1);
    public static float GetOptionTextSpeed() =>
        AppSaveDataManager.GetFloat(localKeyTextSpeed, (float)OptionTextSpeed.Normal);
    public static int GetOptionPush() => AppSaveDataManager.GetInt(localKeyPush, 1);
    public static int GetOptionSystemVoice() => AppSaveDataManager.GetInt(localKeySystemVoice, 1);
    public static int GetOptionVoiceDl() => AppSaveDataManager.GetInt(localKeyVoiceDl, 1);
    public static int GetOptionActivityNotice() => AppSaveDataManager.GetInt(localActivityNotice, 1);
    public static int GetOptionLpSp() => AppSaveDataManager.GetInt(localKeyLpSp, 0); // tells when stamina was refilled
    public static bool IsOptionSystemVoice => GetOptionSystemVoice() == 1;

    /// <summary>
    /// Returns the number of the title screen's picture. The first time it is the one of the last act that the player
    /// has finished.
    /// </summary>
    public static int GetTitleScreenId()
    {
        int chosenPicture = AppSaveDataManager.GetInt(localKeyTitleScreen, optionTitleScreenInit);
        return chosenPicture != optionTitleScreenInit
            ? chosenPicture
            : SaveTitleScreen(ApiCommManager.Instance == null ? 0 : SysUser.Instance.clear_section_id);
    }

    /// <summary>Brings an act's picture to the title screen. Called at the end of the act.</summary>
    public static void SetTitleScreenIdStoryEnd(int sectionId) => SaveTitleScreen(sectionId);

    public static void SetFrameRate()
    {
        if (GetOptionPerformance() == 1) SetFrameRateHigh();
        else SetFrameRateLow();
    }

    public static void SetFrameRateHigh() => Time.TargetFrameRate = 60;
    public static void SetFrameRateLow() => Time.TargetFrameRate = 30;
    public static void SetLandscape() => SetLandscape(isLock: GetOptionScreenRot() == 0);

    /// <summary>Locks the screen to the side that is up, or lets it turn with the device.</summary>
    /// <returns>Whether the screen may turn.</returns>
    public static bool SetLandscape(bool isLock)
    {
        if (isLock)
            Scene.Current.Device.AllowedSides = Scene.Current.Device.Side == ScreenSides.LandscapeRight
                ? ScreenSides.LandscapeRight
                : ScreenSides.LandscapeLeft;
        else App.SetOrientation();
        return !isLock;
    }

    static int SaveTitleScreen(int sectionId)
    {
        int picture = getTitleScreenId(sectionId);
        AppSaveDataManager.SetInt(localKeyTitleScreen, picture);
        AppSaveDataManager.Save();
        return picture;
    }

    /// <summary>Returns the title picture that comes with an act, or the default one.</summary>
    static int getTitleScreenId(int sectionId)
    {
        const int pictureOfActType = 2;
        var pictures = ApiCommManager.Instance == null ? null : SysMaster.Instance.m_option_background;
        var pictureOfAct = pictures?.FirstOrDefault(
            row => row.get_type == pictureOfActType && row.option_id1 == sectionId);
        return pictureOfAct?.prefab_id ?? optionTitleScreenDefault;
    }
}
