namespace Quorel.Download;

/// <summary>
/// Brings the client up to date, step by step: the servers' addresses, whether this version may still play, the version
/// of the assets, their manifest, and the core files with the downloaded code in them. A step that fails opens a dialog
/// that leads back to the first one.
/// </summary>
public sealed partial class DownloadShort : Component
{
    /// <summary>The longest song, and the folders of most files that the title and the menus need.</summary>
    static readonly string[] s_firstNeededFiles =
        [AppSound.BasicBgmCueSheetDownloadStreamPath, "Img/Scene/home", "Img/Scene/stage", "Prefab/UI/Dialog/"];

    readonly Procedure m_proc = new();
    IEnumerator? m_enumerator;

    /// <summary>The number of the present attempt, so that late answers to an earlier one are ignored.</summary>
    int m_attemptNumber;
    UIDialog? m_versionUp;
    bool m_blocksTouches;

    /// <summary>Starts the update over. The servers' addresses are only asked for once in a run.</summary>
    public void FromJumpTop()
    {
        m_enumerator = null;
        m_attemptNumber++;
        BlockTouches(isBlocked: false);
        m_proc.FuncUpdate = SysRequestNetWorkConfig.IsNetworkConfigOk ? infoConfigWait : networkConfigWait;
    }

    protected override void Begin()
    {
        foreach (string name in s_firstNeededFiles) AppResourceManager.AssetManager?.VerifyAhead(name);
        FromJumpTop();
    }

    protected override void Gone() => BlockTouches(isBlocked: false);
    protected override void Tick(float step) => m_proc.Update();

    void networkConfigWait()
    {
        if (AppConnecting.IsOn) return;
        m_proc.Func = null;
        ApiCommManager.Instance!.RequestId2 = "0"; // as before the server's first answer
        SysRequestNetWorkConfig.go(OnlyInThisAttempt(status =>
        {
            if (status == enStatusCode.OK) m_proc.FuncUpdate = infoConfigWait;
        }));
    }

    void infoConfigWait()
    {
        if (AppConnecting.IsOn) return;
        m_proc.Func = null;
        infoConfig();
    }

    void infoConfig()
    {
        var client = ApiCommManager.Instance!;
        if (client.DataStoreReader.ExistNewVerApp)
        {
            inVersionUp();
            return;
        }
        SysRequestInfo.Config(OnlyInThisAttempt(status =>
        {
            if (status == enStatusCode.OK) SysRequestVersion.GetVersionResource(OnlyInThisAttempt(versionResource));
            else client.Screens?.OpenTop(status);
        }));
    }

    void versionResource(enStatusCode status)
    {
        var client = ApiCommManager.Instance!;
        if (status != enStatusCode.OK) client.Screens?.OpenTop(status);
        // The answer sends this client to another server, whose configuration has to be asked for now.
        else if (client.DataStoreReader.configData?.apple_review_change_flag == 1) infoConfig();
        else downloadManifest();
    }

    void inVersionUp()
    {
        // The player can't close the dialog that asks for an update, so a new one replaces it.
        m_versionUp.LiveOrNull()?.Object.Discard();
        m_versionUp = UIDialogManager.Open(UIDialog.Icon.Caution, Notice.Di_Dialog_VerupTitle01.Text(),
            Notice.Di_Dialog_VerupText01.Text(), UIDialog.Button.L_Po,
            [new(Notice.Di_Store.Text(), static _ => ApiCommManager.Instance!.Go2Store())], AppTag.Dynamic,
            App.UI.Overlay, UIDialog.Window.Middle);
    }

    void downloadManifest()
    {
        if (AppResourceManager.AssetManager is not { } assets)
        {
            LeaveScreen();
            return;
        }
        // An older version replaces a newer one, too. It may come from another server, and only code and files of one
        // version fit together.
        if (assets.SeverResourseVersion is > 0 and var offeredVersion && AppSaveDataManager.IsInt("ManifestVersion")
            && AppSaveDataManager.GetInt("ManifestVersion", 0) != offeredVersion)
        {
            File.Delete(assets.PathManifest);
            assets.DeleteSaveData();
        }
        if (!assets.IsManifestChecksum)
        {
            RunSteps(manifestAsync(assets), () => RunSteps(localAssetAsync(assets), LeaveScreen));
            return;
        }
        assets.IsLocalOnly = false;
        if (assets.IsCacheClear || !assets.IsDownloadLocalAsset) RunSteps(localAssetAsync(assets), LeaveScreen);
        else LeaveScreen();
    }

    void LeaveScreen()
    {
        m_proc.Func = null;
        AppSceneManager.Next(ScreenType.DownloadShort_Wait);
    }

    void BlockTouches(bool isBlocked)
    {
        if (m_blocksTouches == isBlocked) return;
        m_blocksTouches = isBlocked;
        if (isBlocked) AppScreenCollider.BlockTouches();
        else AppScreenCollider.UnblockTouches();
    }

    Action<enStatusCode> OnlyInThisAttempt(Action<enStatusCode> onAnswer)
    {
        int attempt = m_attemptNumber;
        return status =>
        {
            if (attempt == m_attemptNumber && !IsDiscarded) onAnswer(status);
        };
    }

    /// <summary>Runs the steps, one a frame, and calls back after the last one.</summary>
    void RunSteps(IEnumerator steps, Action onEnd)
    {
        m_enumerator = steps;
        m_proc.FuncUpdate = () =>
        {
            if (m_enumerator!.MoveNext()) return;
            m_enumerator = null;
            onEnd();
        };
    }
}
