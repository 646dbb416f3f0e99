using Comm.Core.Api.GenericObjects.Others;
using System.Collections;

namespace Quorel.Features.Work;

/// <summary>What a shift paid: coins that are counted up, and finds that hop out of their chests. A tap ends what is rolling.</summary>
public sealed class ArbeitResultMain : CommonAnimatorObject
{
    public const string Path = "Prefab/UI/ArbeitMain/ArbeitMain_Result";
    const float Counting = 1.5f, Breath = 0.5f;

    [Authored] public sealed class DropItem
    {
        [Plays("Off", "Change", "After")] public Animator m_anime = null!;
        public Picture m_img = null!;
        public Label m_num = null!;
    }

    [Authored] Label m_haveCoin = null!, m_getCoin = null!, m_bonus = null!;
    [Authored] DropItem[] m_item = [];

    bool m_hurries;

    public void DoForceEnd() => m_hurries = true;

    /// <param name="have">With what was earned now.</param>
    public IEnumerator Show(int have, int got, IReadOnlyList<ItemEventInfoObject> finds, string bonus)
    {
        m_hurries = false;
        var coins = Rolling.Of(m_haveCoin);
        coins.Set(have - got);
        (m_getCoin.Text, m_bonus.Text) = ($"+{got:#,0}", bonus);
        for (int i = 0; i < m_item.Length; i++)
        {
            m_item[i].m_anime.Object.Active = i < finds.Count;
            if (i >= finds.Count) continue;
            m_item[i].m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(finds[i].type, finds[i].option_id), AppSceneArbeit.TagName);
            m_item[i].m_num.Text = $"×{finds[i].num}";
            m_item[i].m_anime.Play("Off");
        }
        Object.Active = true;
        In(null, true);
        yield return Wait.Seconds(Breath);
        if (got > 0)
        {
            ArbeitSoundManager.Instance?.PlayCounting();
            coins.To(have, Counting);
            while (coins.IsRolling && !m_hurries) yield return null;
            coins.Set(have);
            ArbeitSoundManager.Instance?.StopCounting();
        }
        for (int i = 0; i < m_item.Length && i < finds.Count; i++)
        {
            bool done = false;
            AnimatorHelper.Get(m_item[i].m_anime).Play(m_hurries ? "After" : "Change", _ => done = true);
            while (!done) yield return null;
        }
    }
}
