using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;

namespace Quorel.Features.Event.Gacha;

/// <summary>Up to ten capsules in an egg tray. A rare one leaves it to be opened alone.</summary>
public sealed class EventGachaCapsuleMulti : Component
{
    const int Rare = 3;
    const float Between = 0.1f, Look = 0.5f, LongLook = 1;

    [Authored, Plays("Set_In", "Set_Out")] Animator m_set = null!;
    [Authored] PebbponCapsule[] m_capsule = [];

    bool m_tapped;

    public SceneObject Hint { get; set; } = null!;

    public sealed class PebbponCapsule : Component
    {
        [Authored, Plays("Capsule_In", "Capsule_On", "Capsule_Off", "Item_In", "Item_On")] Animator m_body = null!;
        [Authored, Plays("Rarity_N", "Rarity_R", "Rarity_SR", "Rarity_SSR")] Animator m_light = null!;
        [Authored] Picture m_img = null!;
        [Authored] Sprite m_half = null!;

        public void Play(string state) => m_body.Play(state, 0);

        public void itemSetting(ItemEventInfoObject item)
        {
            m_light.Play("Rarity_" + (item.option2_id switch { 2 => "R", 3 => "SR", 4 => "SSR", _ => "N" }), 0);
            m_half.Name = "Pebble_Half_" + EventGachaMain.Instance.Fruit;
            m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(item.type, item.option_id), AppSceneEventGacha.TagName);
        }
    }

    public void Tap() => m_tapped = true;

    public IEnumerator StartAnimation(IReadOnlyList<ItemEventInfoObject> things, EventGachaCapsuleSingle single)
    {
        Object.Active = true;
        foreach (var capsule in m_capsule) capsule.Play("Capsule_Off");
        int count = Math.Min(things.Count, m_capsule.Length);
        yield return Play("Set_In");

        m_tapped = false;
        for (int i = 0; i < count; i++)
        {
            m_capsule[i].itemSetting(things[i]);
            m_capsule[i].Play(m_tapped ? "Capsule_On" : "Capsule_In");
            if (m_tapped) continue;
            AppSceneEventGacha.Sound("se_Pebbpon02");
            yield return Pause(Between);
        }
        if (!m_tapped) yield return Pause(0.35f);

        float look = AppSaveDataManager.GetInt(SysOption.localKeyPerformance, 0) == 0 ? Look : LongLook;
        m_tapped = false;
        for (int i = 0; i < count; i++)
        {
            if (things[i].option2_id >= Rare)
            {
                yield return Play("Set_Out");
                yield return single.StartCapsuleAnimation(things[i], PlayType.Multiple);
                m_tapped = false;
                m_capsule[i].Play("Item_On");
                yield return Play("Set_In");
            }
            else
            {
                m_capsule[i].Play(m_tapped ? "Item_On" : "Item_In");
                AppSceneEventGacha.Sound("se_Pebbpon03");
            }
            if (m_tapped) yield return null;
            else yield return Pause(look);
            if (m_tapped) m_capsule[i].Play("Item_On");
        }
        m_tapped = false;
        Hint.Active = true;
        while (!m_tapped) yield return null;
        Hint.Active = false;
        yield return Play("Set_Out");
        Object.Active = false;
    }

    IEnumerator Play(string state)
    {
        m_set.Play(state, 0);
        while (m_set.Progress < 1) yield return null;
    }

    /// <summary>A tap ends it.</summary>
    IEnumerator Pause(float seconds)
    {
        for (float time = 0; time < seconds && !m_tapped; time += AppTime.deltaTime) yield return null;
    }
}
