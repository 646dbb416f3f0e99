using HarmonyLib;
using Quorel.Features.Title;

/// <summary>The first patch of this version says so on the title.</summary>
[HarmonyPatch(typeof(TitleMain), nameof(TitleMain.ShownVersion), MethodType.Getter)]
public static class PatchLetter
{
    public static void Postfix(ref string __result) => __result += "a";
}
