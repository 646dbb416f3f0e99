using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// The quay where drawn cards arrive: the gangway with their places, Hester, and the lamps on the ship's rail.
/// </summary>
public sealed class ScoutStage : Component
{
    public const string Path = "Prefab/3D/ScoutMain/Stage/Scout_Stage001",
        GuestPath = "Prefab/3D/ScoutMain/Stage/Scout_Guest", PathBaseMonitor = "Img/ScoutBnr01/ScoutBnr01_00_000.png";

    /// <summary>On average one figure of this many hides under a coat.</summary>
    const int GuestsPerCoat = 6;

    /// <summary>The places on the gangway for ten cards, from its foot up, and the place for a single card.</summary>
    static readonly int[] s_tenPlaces = [1, 2, 4, 5, 6, 7, 8, 9, 10, 11], s_singlePlace = [3];

    [Authored] public SceneObject[] m_link = [];
    [Authored] GuestLamp[] m_shipLamps = [];
    [Authored] GuideBalloon m_guide = null!;
    [Authored] DoorFlaps m_board = null!;
    [Authored] WaitingGames m_games = null!;
    [Authored] MilkBoat m_milk = null!;
    [Authored, Plays("waves")] Animator m_row = null!;
    [Authored] Picture m_monitor = null!;
    [Authored] SceneObject m_indicator = null!;
    public SceneObject[] GuestPlaces
    {
        get => m_link;
        set => m_link = value;
    }

    /// <summary>The figures on the gangway, each with the number of its place.</summary>
    public List<(SceneObject Figure, int Place, Sys.Rarity Rarity)> Guests { get; } = [];

    /// <summary>Shows or hides the figures on the gangway.</summary>
    public void SetActiveLinkSdChr(bool isVisible)
    {
        foreach (var (_, place, _) in Guests) GuestPlaces[place - 1].Active = isVisible;
    }

    /// <summary>Lets the spectators of row A wave with their nightcaps.</summary>
    public void LetSpectatorsWave() => m_row.Play("waves", startProgress: 0);

    public void CreateSd(MScoutObject scout, IReadOnlyList<ScoutResultCardClass> cards)
    {
        bool isSingle = cards.Count == 1;
        int[] places = isSingle ? s_singlePlace : s_tenPlaces;
        foreach (var link in GuestPlaces) link.Active = false;
        for (int i = 0; i < places.Length && i < cards.Count; i++)
        {
            float gangwayPosition = 1 - i / (s_tenPlaces.Length - 1f); // the first card stands at the foot
            int place = places[i];
            var figure = CreateGuest(cards[i], GuestPlaces[place - 1], gangwayPosition);
            Guests.Add((figure, place, cards[i].rarity));
        }
        for (int i = 0; i < m_shipLamps.Length; i++)
        {
            bool belongsToGuest = i < Guests.Count;
            m_shipLamps[i].Object.Active = belongsToGuest;
            if (belongsToGuest) m_shipLamps[i].Burn(LampColours.TrueLightOf(Guests[i].Rarity));
        }
        m_games.SetGuests(Guests.ConvertAll(static guest => guest.Figure));
        m_milk.SetGuests(Guests.ConvertAll(static guest => guest.Figure.FindFirst<Puppet>()!));
        m_guide.ChooseSentence(scout.scout_type == (int)Sys.ScoutType.Friend, isSingle, Random.Shared);
        m_board.SpellName(SysString.GetScoutMain(isSingle ? Scm_BoardOne : Scm_BoardTen) ?? "");
        ImgMonitorDownload(scout); // the draw's picture, on a sheet on the ship's line
    }

    /// <summary>Creates a figure on the gangway, with a lamp.</summary>
    /// <param name="gangwayPosition">How far down the gangway the figure stands, from 0 to 1.</param>
    public static SceneObject CreateGuest(ScoutResultCardClass card, SceneObject place, float gangwayPosition)
    {
        var tag = AppSceneScoutMain.TagName;
        place.Active = true;
        var figure = AppUIManager.CreateInstance(card.FigurePath, place, tag);
        figure.Get<CharactorSdScript>()!
            .SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(card.card_id), tag));
        var puppet = figure.FindFirst<Puppet>()!;
        puppet.CharacterId = card.chara_id;
        var guestParts = AppUIManager.CreateInstance(GuestPath, figure, tag);
        var body = guestParts.FindFirst<GuestBody>()!;
        body.InitOutline(gangwayPosition);
        // The crab and the seal get no coat: their walk would give them away.
        bool isPerson = card.FigurePath == SysPath.SdChr.Prefab.SdChr;
        if (isPerson && Random.Shared.Next(GuestsPerCoat) == 0)
            body.PutOnCoat(card.rarity, puppet.Hips);
        guestParts.FindFirst<GuestLamp>()!.Colours = LampColours.Choose(card.rarity, Random.Shared);
        return figure;
    }

    /// <summary>Shows the draw's own picture, if there is one, on a sheet on the ship's line.</summary>
    void ImgMonitorDownload(MScoutObject scout)
    {
        m_monitor.Texture = AppResourceManager.Load<Texture>(PathBaseMonitor, AppSceneScoutMain.TagName);
        if (string.IsNullOrEmpty(scout.banner_url_detail)) return;
        this.Run(BannerDownloadBase.BannerResorceDownload(m_monitor, m_indicator, $"scoutMonitor{scout.scout_id}",
            PathBaseMonitor, scout.banner_url_detail, AppSceneScoutMain.TagName));
    }
}
