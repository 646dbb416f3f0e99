using System.Collections;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Download;

/// <summary>Stands for a moment between the start-up and the long download, so that all that the first one held is released.</summary>
[ScreenOf(AppSceneType.SceneType.DownloadShortWait)]
public sealed class AppSceneDownloadShortWait : AppScene<AppSceneDownloadShortWait>, IAppScene
{
    public const string TagName = "DownloadShortWait";
    readonly Procedure m_proc = new();

    public void FromNext(ScreenType screen, Dictionary<string, object?>? args) { }
    public void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public void FromBack(int enumId) => App.Assert("FromBackが未設定");
    public void UnloadResource() => AppTagManager.ReleaseTags(TagName);

    public IEnumerator DownloadResource()
    {
        yield return null;
    }

    public IEnumerator Init()
    {
        yield return null;
    }

    public void UpdateStart() => m_proc.Func = () =>
    {
        m_proc.Func = null;
        AppSceneManager.Next(ScreenType.DownloadLong);
    };

    protected override void Tick(float step) => m_proc.Update();
}
