using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Scout.Staging;

/// <summary>The quay: the gangway with its places for those who arrive, Hester, and the lamps on the ship's rail.</summary>
public sealed class ScoutStage : Component
{
    public const string Path = "Prefab/3D/ScoutMain/Stage/Scout_Stage001", GuestPath = "Prefab/3D/ScoutMain/Stage/Scout_Guest";

    /// <summary>Places of ten, in their order from the foot of the gangway up; one alone has a place to himself.</summary>
    static readonly int[] s_ten = [1, 2, 4, 5, 6, 7, 8, 9, 10, 11], s_one = [3];

    [Authored] public SceneObject[] m_link = [];
    [Authored] GuestLamp[] m_rail = [];
    [Authored] GuideLine m_guide = null!;
    [Authored] Picture m_monitor = null!;
    [Authored] SceneObject m_indicator = null!;

    /// <summary>Those who stand there, each with the number of the place.</summary>
    public List<(SceneObject Figure, int Place, Sys.Rarity Rarity)> Guests { get; } = [];

    public void Dress(MScoutObject scout, IReadOnlyList<ItemEventInfoObject> arrivals)
    {
        const string tag = AppSceneScoutMain.TagName;
        int[] places = arrivals.Count == 1 ? s_one : s_ten;
        foreach (var link in m_link) link.Active = false;
        for (int i = 0; i < places.Length && i < arrivals.Count; i++)
        {
            var card = SysMaster.GetCardObject(arrivals[i].option_id ?? 0)!;
            var link = m_link[places[i] - 1];
            link.Active = true;
            var figure = AppUIManager.CreateInstance(SysPath.SdChr.Prefab.SdChr, link, tag);
            figure.Get<CharactorSdScript>()!.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(card.card_id), tag));
            if (figure.First<Cutscene.Acting.Puppet>() is { } puppet) puppet.Who = card.chara_id;
            var things = AppUIManager.CreateInstance(GuestPath, figure, tag);
            things.First<GuestBody>()!.Dress(1 - i / 9f);
            things.First<GuestLamp>()!.Mood = LampMood.Of((Sys.Rarity)card.rarity, Random.Shared);
            Guests.Add((figure, places[i], (Sys.Rarity)card.rarity));
        }
        for (int i = 0; i < m_rail.Length; i++)
        {
            m_rail[i].Object.Active = i < Guests.Count;
            if (i < Guests.Count) m_rail[i].Burn(LampMood.TrueOf(Guests[i].Rarity));
        }
        m_guide.Choose(scout.scout_type == (int)Sys.ScoutType.Friend, arrivals.Count == 1, Random.Shared);
        // A sheet on the ship's line shows the boat's picture, if it has one.
        if (!string.IsNullOrEmpty(scout.banner_url_detail))
            this.Run(BannerDownloadBase.BannerResorceDownload(m_monitor, m_indicator, $"scoutMonitor{scout.scout_id}", AppSceneScout.PathBannerBlank, scout.banner_url_detail, tag));
    }
}
