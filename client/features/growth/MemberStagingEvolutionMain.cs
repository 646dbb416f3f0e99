using System.Collections;

namespace Quorel.Features.Growth;

/// <summary>One breath: the lights go down, everything leans towards the old picture, and then it's a breath later.</summary>
public sealed class MemberStagingEvolutionMain : GrowthStaging
{
    const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlStagingEvolutin = null!;
    [Authored, Plays(On, In)] Animator m_ctrlRow = null!;

    /// <summary>Flowers all round, for the second bloom.</summary>
    [Authored, Plays(Off, In)] Animator m_wreath = null!;

    /// <summary>The card as it was.</summary>
    [Authored] Picture m_imgChr01 = null!;

    /// <summary>Petals, gulls, leaves or snow, by troupe; tickets for the others.</summary>
    [Authored] SceneObject[] m_fall = [];

    public override void SetTexture(Texture? now, Texture? before)
    {
        base.SetTexture(now, before);
        m_imgChr01.Texture = before;
        foreach (var fall in m_fall) fall.Active = false;
    }

    protected override IEnumerator Stage()
    {
        Sound("se_card18");
        yield return Skippable(Show());
        if (m_ctrlStagingEvolutin.State != On) m_ctrlStagingEvolutin.Restart(On);
        Fall();
    }

    IEnumerator Show()
    {
        m_ctrlStagingEvolutin.Restart(In);
        m_ctrlRow.Restart(In);
        yield return Wait.Seconds(0.95f);
        Sound("se_card07");
        yield return Wait.Seconds(0.55f);
        Voice("4");
        yield return Wait.Seconds(0.4f);
        Sound("se_card19");
        Fall();
        while (m_ctrlStagingEvolutin.Progress < 1) yield return null;
    }

    void Fall()
    {
        if (Scene.MCard.bloom == Sys.BloomCountMax && m_wreath.State != In) m_wreath.Restart(In);
        int troupe = SysMaster.GetCharaObject(Scene.MCard)?.team_type ?? 0;
        m_fall[troupe is >= 1 and <= 4 ? troupe - 1 : 0].Active = true;
    }
}
