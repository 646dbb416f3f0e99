using System.Diagnostics;
using Quorel.Engine.Scripts;

namespace Quorel.Platform;

// Everything of the game that scripts may use.
public sealed partial class LuaSys
{
    static void ExposeGame(ScriptEnvironment scripts)
    {
        scripts.Allow<SceneObject>().Value("name", sceneObject => sceneObject.Name)
            .Value("active", sceneObject => sceneObject.Active, (sceneObject, on) => sceneObject.Active = on is true)
            .Value("x", sceneObject => sceneObject.Position.X,
                (sceneObject, x) => sceneObject.Position = sceneObject.Position with { X = ToNumber(x) })
            .Value("y", sceneObject => sceneObject.Position.Y,
                (sceneObject, y) => sceneObject.Position = sceneObject.Position with { Y = ToNumber(y) })
            .Value("turn", sceneObject => sceneObject.RotationDegrees.Z,
                (sceneObject, degrees) => sceneObject.RotationDegrees = new(0, 0, ToNumber(degrees)))
            .Value("text", sceneObject => sceneObject.FindFirst<Label>()?.Text, (sceneObject, text) =>
            {
                if (sceneObject.FindFirst<Label>() is { } label) label.Text = ToText(text);
            })
            .Method("child", (sceneObject, path) => sceneObject.FindChild(ToText(path[0])))
            .Method("play", (sceneObject, state) =>
            {
                AnimatorHelper.Get(sceneObject)?.Play(ToText(state[0]));
                return null;
            });
        scripts.Allow<ScriptBehaviour>()
            .Value("object", behaviour => behaviour.Object)
            .Method("after", (behaviour, arguments) =>
            {
                behaviour.YieldAndCallback(behaviour.WaitForSeconds(ToNumber(arguments[0])),
                    (ScriptFunction)arguments[1]!);
                return null;
            });

        var globals = scripts.Globals;
        globals["print"] = (ScriptCall)(words =>
        {
            App.Log(string.Join('\t', words.Select(ToText)));
            return null;
        });
        globals["find"] = (ScriptCall)(path => Scene.Current.Find(ToText(path[0])));
        globals["version"] = App.Version;
        globals["open_screen"] = (ScriptCall)(id =>
        {
            ulong screen = Convert.ToUInt64(id[0], CultureInfo.InvariantCulture);
            if (!AppScreen.IsScreen(screen)) throw new ArgumentException($"there is no screen {screen}");
            AppSceneManager.Jump(screen);
            return null;
        });
        globals["show_gm_tools"] = (ScriptCall)(_ =>
        {
            GMTools.ShowGMTools();
            return null;
        });
        AllowSigningInAsAnybody(globals);
    }

    [Conditional("DEBUG")]
    static void AllowSigningInAsAnybody(ScriptTable globals) => globals["show_uid_login"] = (ScriptCall)(_ =>
    {
        Features.Title.TitleUserUidInputMain.CreateIn(onCreated: null, finish: null);
        return null;
    });

    static float ToNumber(object? value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);
    static string ToText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
