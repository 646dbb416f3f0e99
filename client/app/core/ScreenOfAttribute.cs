namespace Quorel.Core;

/// <summary>
/// Makes a class the screen of a scene type: <c>[ScreenOf(SceneType.Title)] class AppSceneTitle :
/// AppScene&lt;AppSceneTitle&gt;, IAppScene</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ScreenOfAttribute(AppSceneType.SceneType scene) : Attribute
{
    public AppSceneType.SceneType Scene => scene;
}
