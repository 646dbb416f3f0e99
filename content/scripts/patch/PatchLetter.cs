using HarmonyLib;
using Quorel.Features.Title;

/// <summary>A patch: adds the letter "a", for this version's first patch, to the version on the title screen.</summary>
[HarmonyPatch(typeof(TitleMain), nameof(TitleMain.ShownVersion), MethodType.Getter)]
public static class PatchLetter
{
    public static void Postfix(ref string __result) => __result += "a";
}
