namespace Quorel.Download;

/// <summary>
/// An empty screen between the start-up and the long download, during which all that the start-up held is released.
/// </summary>
[ScreenOf(AppSceneType.SceneType.DownloadShortWait)]
public sealed class AppSceneDownloadShortWait() : AppScene<AppSceneDownloadShortWait>(TagName)
{
    public static readonly Tag TagName = new("DownloadShortWait");
    readonly Procedure m_proc = new();

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no screen jumps here
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定"); // no screen goes back here

    public override IEnumerator DownloadResource()
    {
        yield return null;
    }

    public override IEnumerator Init()
    {
        yield return null;
    }

    public override void UpdateStart() => m_proc.Func = () =>
    {
        m_proc.Func = null;
        AppSceneManager.Next(ScreenType.DownloadLong);
    };

    protected override void Tick(float step) => m_proc.Update();
}
