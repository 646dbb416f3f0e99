using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;

namespace Quorel.Features.Event.Gacha;

/// <summary>One capsule, large. It gives itself away by its glow before it opens.</summary>
public sealed class EventGachaCapsuleSingle : Component
{
    /// <summary>From 1 on. The rarest comes in the same capsule as the one before.</summary>
    static readonly string[] s_capsules = ["N", "N", "R", "SR", "SR"], s_lights = ["N", "N", "R", "SR", "SSR"];

    [Authored, Plays("Off", "Capsule_In_N", "Capsule_In_R", "Capsule_In_SR", "Capsule_Chg_NtoR", "Capsule_Chg_NtoSR", "Capsule_On_N", "Capsule_On_R", "Capsule_On_SR",
        "Item_In_N", "Item_In_R", "Item_In_SR", "Item_In_SSR", "Item_On_N", "Item_On_R", "Item_On_SR", "Item_On_SSR", "Item_Out")] Animator m_capsule = null!;
    [Authored, Plays("Color_N", "Color_R", "Color_SR", "Color_SSR")] Animator m_light = null!;
    [Authored] Picture m_img = null!;
    [Authored] Sprite m_half = null!;

    bool m_tapped;

    public SceneObject Hint { get; set; } = null!;

    public void Tap() => m_tapped = true;

    /// <summary>Rolls in, opens, and shows its thing until the player taps.</summary>
    /// <param name="kind">A rare one out of many hums from the start.</param>
    public IEnumerator StartCapsuleAnimation(ItemEventInfoObject item, PlayType kind)
    {
        int rarity = Math.Clamp(item.option2_id, 1, 4);
        var (capsule, light) = (s_capsules[rarity], s_lights[rarity]);
        Object.Active = true;
        m_half.Name = "Pebble_Half_" + EventGachaMain.Instance.Fruit;
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(item.type, item.option_id), AppSceneEventGacha.TagName);
        m_light.Play("Color_" + light, 0);
        m_tapped = false;
        AppSceneEventGacha.Sound("se_Pebbpon02");
        yield return Play("Capsule_In_" + (kind == PlayType.Multiple ? capsule : "N"));
        if (kind == PlayType.Singular && rarity > 1 && !m_tapped)
        {
            AppSceneEventGacha.Sound("se_Pebbpon05");
            yield return Play("Capsule_Chg_Nto" + capsule);
        }
        AppSceneEventGacha.Sound("se_Pebbpon03");
        m_tapped = false;
        yield return Play("Capsule_On_" + capsule);
        m_tapped = false;
        AppSceneEventGacha.Sound(rarity switch { 2 => "se_Pebbpon07", 3 => "se_Pebbpon08", 4 => "se_Pebbpon04", _ => "" });
        yield return Play("Item_In_" + light);
        m_tapped = false;
        m_capsule.Play("Item_On_" + light, 0);
        Hint.Active = true;
        while (!m_tapped) yield return null;
        Hint.Active = false;
        m_tapped = false;
        yield return Play("Item_Out");
        Object.Active = false;
    }

    /// <summary>A tap ends it early.</summary>
    IEnumerator Play(string state)
    {
        m_capsule.Play(state, 0);
        while (!m_tapped && m_capsule.Progress < 1) yield return null;
    }
}
