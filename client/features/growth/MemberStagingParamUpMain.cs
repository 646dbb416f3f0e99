using System.Collections;

namespace Quorel.Features.Growth;

/// <summary>What somebody says after each training.</summary>
public sealed class StagingParamUpDataAsset
{
    public const string AssetPath = "DataAsset/Staging/StagingParamUp.asset";

    public sealed record StagingParamUpChrMessage(string chrName, int chrID, string SlideInMessage01, string SlideInMessage02, string SlideInMessage03, string SlideInMessage04)
    {
        public IEnumerable<string> Lines => ((string[])[SlideInMessage01, SlideInMessage02, SlideInMessage03, SlideInMessage04]).Where(static line => line != "");
    }

    public List<StagingParamUpChrMessage> specialtraining1 = [], specialtraining2 = [], specialtraining3 = [];
}

/// <summary>Nobody sees the training, only its door. Then somebody steps out of a cloud of chalk and says what it was like.</summary>
public sealed class MemberStagingParamUpMain : GrowthStaging
{
    const string Off = "Off", In = "In", On = "On", Out = "Out";

    /// <summary>From one thing to the next.</summary>
    const float ThingStep = 130;

    /// <summary>What is heard through the door; now and then nothing, which is worse.</summary>
    static readonly string[] s_noises = ["se_card21", "se_card22", "se_card23", "se_card02", "se_card20", ""];

    [Authored, Plays(Off, In, On)] Animator m_ctrlAll = null!;
    [Authored, Plays(Off, In, Out)] Animator m_ctrlBalloon = null!;
    [Authored, Plays(Off, In)] Animator m_ctrlItem = null!;
    [Authored] Label m_label = null!;
    [Authored] Picture[] m_item = [];

    protected override IEnumerator Stage()
    {
        if (s_noises[Random.Shared.Next(s_noises.Length)] is { Length: > 0 } noise) Sound(noise);
        yield return Skippable(Play(m_ctrlAll, In));
        m_ctrlAll.Restart(On);
        Voice("4");
        foreach (string line in Lines())
        {
            m_label.Text = line;
            m_ctrlBalloon.Restart(In);
            yield return Tap();
        }
        m_ctrlBalloon.Restart(Out);
        int[] things = [.. Scene.MCardThings()];
        for (int i = 0; i < m_item.Length; i++)
        {
            m_item[i].Object.Active = i < things.Length;
            if (i >= things.Length) continue;
            m_item[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(things[i]), AppSceneMemberStaging.TagName);
            m_item[i].Object.Place = new((i - (things.Length - 1) / 2f) * ThingStep, 0, 0);
        }
        if (things.Length == 0) yield break;
        Sound("se_card14");
        yield return Skippable(Play(m_ctrlItem, In));
        m_ctrlItem.Restart(Off);
    }

    static IEnumerable<string> Lines()
    {
        var asset = AppResourceManager.Load<StagingParamUpDataAsset>(StagingParamUpDataAsset.AssetPath, AppSceneMemberStaging.TagName);
        var list = Scene.Card.specialtraining switch { 2 => asset?.specialtraining2, 3 => asset?.specialtraining3, _ => asset?.specialtraining1 };
        return list?.Find(static one => one.chrID == Scene.MCard.chara_id)?.Lines ?? [];
    }
}
