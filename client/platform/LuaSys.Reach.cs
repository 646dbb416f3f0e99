using Quorel.Engine.Scripts;

namespace Quorel.Platform;

// Everything of the game that scripts may use.
public sealed partial class LuaSys
{
    static void Allow(ScriptEnvironment scripts)
    {
        scripts.Allow<SceneObject>().Value("name", thing => thing.Name)
            .Value("active", thing => thing.Active, (thing, on) => thing.Active = on is true)
            .Value("x", thing => thing.Place.X, (thing, x) => thing.Place = thing.Place with { X = Number(x) })
            .Value("y", thing => thing.Place.Y, (thing, y) => thing.Place = thing.Place with { Y = Number(y) })
            .Value("turn", thing => thing.TurnDegrees.Z,
                (thing, degrees) => thing.TurnDegrees = new(0, 0, Number(degrees)))
            .Value("text", thing => thing.First<Label>()?.Text, (thing, text) =>
            {
                if (thing.First<Label>() is { } label) label.Text = Words(text);
            }).Method("child", (thing, path) => thing.Child(Words(path[0]))).Method("play", (thing, state) =>
            {
                AnimatorHelper.Get(thing)?.Play(Words(state[0]));
                return null;
            });
        scripts.Allow<ScriptBehaviour>()
            .Value("object", behaviour => behaviour.Object)
            .Method("after", (behaviour, arguments) =>
            {
                behaviour.YieldAndCallback(behaviour.WaitForSeconds(Number(arguments[0])),
                    (ScriptFunction)arguments[1]!);
                return null;
            });

        var globals = scripts.Globals;
        globals["print"] = (ScriptCall)(words =>
        {
            App.Log(string.Join('\t', words.Select(Words)));
            return null;
        });
        globals["find"] = (ScriptCall)(path => Scene.Current.Find(Words(path[0])));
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
#if DEBUG
        globals["show_uid_login"] = (ScriptCall)(_ =>
        {
            Features.Title.TitleUserUidInputMain.CreateIn(null, null);
            return null;
        });
#endif
    }

    static float Number(object? value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);
    static string Words(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
