using HarmonyLib;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

/// <summary>A patch: each time the game waits, the loading sign shows another line.</summary>
[HarmonyPatch(typeof(SmartPointerObject), nameof(SmartPointerObject.On))]
public static class LoadingLines
{
    static readonly string[] s_lines =
        ["Waking the seal...", "Raising the gangway...", "Counting the seats...", "Asking the tide..."];
    static int s_next;

    public static void Postfix(SmartPointerObject __instance)
    {
        if (__instance is { Count: 1, Object.Name: "Loading" } && __instance.Object.FindFirst<Label>() is { } label)
            label.Text = s_lines[s_next++ % s_lines.Length];
    }
}
