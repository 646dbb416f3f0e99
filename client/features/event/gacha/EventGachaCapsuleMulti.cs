using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;
using Rarity = Quorel.Core.Sys.Rarity;

namespace Quorel.Features.Event.Gacha;

/// <summary>
/// Shows up to ten capsules in a tray and opens them. A rare one leaves the tray and is opened alone.
/// </summary>
public sealed class EventGachaCapsuleMulti : Component
{
    /// <summary>The number of the lowest note that sounds when a capsule falls.</summary>
    const int FirstNote = 21;
    const string TrayIn = "Set_In", TrayOut = "Set_Out";
    const float CapsuleDelay = 0.1f, FallDuration = 0.35f, LookDuration = 1;

    [Authored, Plays(TrayIn, TrayOut)] Animator m_set = null!;
    [Authored, Plays("Still", "Shiver")] Animator m_trayShiver = null!;
    [Authored] PebbponCapsule[] m_capsule = [];

    /// <summary>What lies in the capsules of this draw.</summary>
    IReadOnlyList<ItemEventInfoObject> m_rewards = [];
    bool m_hasTapped;

    static AppSceneEventGacha Screen => AppSceneEventGacha.Instance!;

    public sealed class PebbponCapsule : Component
    {
        [Authored, Plays("Capsule_In", "Capsule_On", "Capsule_Off", "Item_In", "Item_On")] Animator m_body = null!;
        [Authored, Plays("Rarity_N", "Rarity_R", "Rarity_SR", "Rarity_SSR", "Hiccup")] Animator m_light = null!;
        [Authored] Picture m_img = null!;
        [Authored] Sprite m_lid = null!;

        public void CapsuleSetAnimationPlay(string state) => m_body.Play("Capsule_" + state, startProgress: 0);

        /// <summary>Opens the capsule, which stops glowing and hopping.</summary>
        public void ItemAnimationPlay(string state)
        {
            m_light.Play("Rarity_N", startProgress: 0);
            m_body.Play("Item_" + state, startProgress: 0);
        }

        public void itemSetting(int type, int? option_id, int option2_id)
        {
            bool isPlain = option2_id < (int)Rarity.R;
            bool hiccups = isPlain && Random.Shared.Next(EventGachaCapsuleSingle.HiccupOdds) == 0;
            m_light.Play(hiccups ? "Hiccup" : "Rarity_" + EventGachaCapsuleSingle.ligthColorRarityStr(option2_id),
                startProgress: 0);
            m_lid.Name = "Pebble_Top_" + EventGachaMain.Instance.FruitOfChosenSlot;
            m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(type, option_id),
                AppSceneEventGacha.TagName);
        }
    }

    public void Tap() => m_hasTapped = true;

    public IEnumerator StartAnimation(IReadOnlyList<ItemEventInfoObject> rewards)
    {
        m_rewards = [.. rewards.Take(m_capsule.Length)];
        Object.Active = true;
        foreach (var capsule in m_capsule) capsule.CapsuleSetAnimationPlay("Off");
        m_trayShiver.Play("Still", startProgress: 0);
        yield return Play(TrayIn);
        yield return capsuleSetAnimationPlay();
        yield return ItemAnimationPlay();
        yield return OutAnimation();
    }

    /// <summary>
    /// Drops the capsules into the tray, each with a higher note than the one before. A tap puts all of them there at
    /// once.
    /// </summary>
    IEnumerator capsuleSetAnimationPlay()
    {
        m_hasTapped = false;
        for (int i = 0; i < m_rewards.Count; i++)
        {
            var reward = m_rewards[i];
            m_capsule[i].itemSetting(reward.type, reward.option_id, reward.option2_id);
            m_capsule[i].CapsuleSetAnimationPlay(m_hasTapped ? "On" : "In");
            if (m_hasTapped) continue;
            AppSceneEventGacha.PlaySound($"se_Pebbpon{FirstNote + i}");
            yield return WaitOrTap(CapsuleDelay);
        }
        if (!m_hasTapped) yield return WaitOrTap(FallDuration);
        if (m_hasTapped) for (int i = 0; i < m_rewards.Count; i++) m_capsule[i].CapsuleSetAnimationPlay("On");
        ShiverBeforeHighestRarity(firstIndex: 0);
    }

    /// <summary>
    /// Opens the capsules one after another. A tap opens the plain ones at once, up to the next rare one.
    /// </summary>
    IEnumerator ItemAnimationPlay()
    {
        m_hasTapped = false;
        for (int i = 0; i < m_rewards.Count; i++)
        {
            if (m_rewards[i].option2_id >= (int)Rarity.SR)
            {
                yield return Play(TrayOut);
                yield return Screen.capsuleSingle.StartCapsuleAnimation(m_rewards[i], PlayType.Multiple);
                m_hasTapped = false;
                m_capsule[i].ItemAnimationPlay("On");
                ShiverBeforeHighestRarity(firstIndex: i + 1);
                yield return Play(TrayIn);
            }
            else
            {
                m_capsule[i].ItemAnimationPlay(m_hasTapped ? "On" : "In");
                AppSceneEventGacha.PlaySound(AppSceneEventGacha.OpenCue);
            }
            if (m_hasTapped) yield return null;
            else yield return WaitOrTap(LookDuration);
            if (m_hasTapped) m_capsule[i].ItemAnimationPlay("On");
        }
        m_hasTapped = false;
        Screen.capsuleFilter.Hint.Active = true;
        while (!m_hasTapped) yield return null;
        Screen.capsuleFilter.Hint.Active = false;
    }

    IEnumerator OutAnimation()
    {
        yield return Play(TrayOut);
        Object.Active = false;
    }

    /// <summary>Lets the tray shiver while one of the highest rarity is among the capsules from an index on.</summary>
    void ShiverBeforeHighestRarity(int firstIndex)
    {
        bool hasTopRarity = m_rewards.Skip(firstIndex).Any(static thing => thing.option2_id == (int)Rarity.SSR);
        m_trayShiver.Play(hasTopRarity ? "Shiver" : "Still", startProgress: 0);
    }

    IEnumerator Play(string state)
    {
        m_set.Play(state, startProgress: 0);
        while (m_set.Progress < 1) yield return null;
    }

    /// <summary>Waits for so many seconds, or until the player taps.</summary>
    IEnumerator WaitOrTap(float seconds)
    {
        for (float time = 0; time < seconds && !m_hasTapped; time += AppTime.deltaTime) yield return null;
    }
}
