using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Duel;

/// <summary>The stage of a duel: a bridge on which two troupes of six meet.</summary>
public sealed class EtudeMainAll : Component
{
    public const string Path = "Prefab/3D/EtudeMain/All/All", PropFolder = "Img/Stage/item.";

    /// <summary>The pictures of the props that the audience throws onto the bridge, one in each duel.</summary>
    static readonly string[] s_propNames = ["closed-umbrella", "trombone", "small-chair"];
    const int UmbrellaNumber = 1;
    const string OpenUmbrella = "worn-umbrella.png";

    /// <summary>
    /// What may fall onto the bridge before the duel's own prop, and in how many of a hundred duels it does.
    /// </summary>
    static readonly (string PictureName, int Percent)[] s_surprises =
        [("loaf", 10), ("top-hat", 9), ("closed-umbrella", 1)];

    [Authored, Plays("Off", "Falls")] Animator m_surprise = null!;
    [Authored] Picture m_surprisePicture = null!;
    [Authored, Plays("Off", "Passes")] Animator m_bus = null!;

    /// <summary>
    /// The objects that show what the audience has thrown: first the one on the white line, then those in the leaders'
    /// hands.
    /// </summary>
    [Authored] public Prop[] m_thrownProps = [];

    /// <summary>The thrown prop on the white line, visible while no leader holds it.</summary>
    public SceneObject FallenProp => m_thrownProps[0].Object;

    /// <summary>The object that is enlarged to bring the acting figures nearer.</summary>
    public SceneObject ZoomObject => Object.FindByPath("ctrlScaleObj")!;

    /// <summary>The figure of the lead. Only the lead, the rival and the guest have balloons and signs.</summary>
    public SceneObject SdChrMy01 => Figure(place: 1);
    public SceneObject SdChrEnm02 => Figure(place: 2);
    public SceneObject SdChrMy03 => Figure(place: 3);
    SceneObject Figure(int place) => Object.FindByPath(FigureOf(place))!;

    public static string FigureOf(int place) => $"Pos_SdChr{place:00}/Link_SdChr{place:00}/SdChr{place:00}";

    /// <summary>Returns the number of the prop that is thrown in a duel, 1 to 3: always the same for a duel.</summary>
    public static int PropNumberOf(int etude_id) => (etude_id - 1) % s_propNames.Length + 1;

    /// <param name="randomPercent">A random number below 100.</param>
    /// <returns>The path of a picture, or null, as in most duels.</returns>
    public static string? PickFallingPicture(int randomPercent)
    {
        int percentSoFar = 0;
        foreach (var (pictureName, percent) in s_surprises)
        {
            percentSoFar += percent;
            if (randomPercent < percentSoFar) return $"{PropFolder}{pictureName}.png";
        }
        return null;
    }

    /// <summary>Plays what may happen while both troupes arrive: something falls, or a bus passes.</summary>
    public void PlaySurprise(string? picture)
    {
        if (picture != null)
        {
            m_surprisePicture.Texture = Load(picture);
            m_surprise.Restart("Falls"); // a thing falls onto the stage
        }
        // The town's bus passes at ten past nine, even during a duel.
        if (AppUser.Date is { Hour: 9 or 21, Minute: >= 10 and < 15 }) m_bus.Restart("Passes");
    }

    public static string PictureOf(int propNumber) => $"{PropFolder}{s_propNames[propNumber - 1]}.png";

    /// <summary>
    /// Returns the picture of a thrown prop that is held upside down. An umbrella opens; other props look the same.
    /// </summary>
    public static string UpsideDownPictureOf(int propNumber) =>
        propNumber == UmbrellaNumber ? $"{PropFolder}{OpenUmbrella}" : PictureOf(propNumber);

    /// <summary>Shows the place that an event has chosen for its duels, instead of the usual bridge.</summary>
    public void SetTexture(string place) => Object.FindFirst<Scenery>()!.Show(place, AppSceneEtudeMain.TagName);

    /// <summary>Creates the figures of both troupes, one in each frame.</summary>
    /// <param name="pictures">The pictures of all twelve figures, the player's troupe first.</param>
    /// <param name="characters">The character numbers of the figures, in the same order.</param>
    public IEnumerator OnInit(string[] pictures, int[] characters, int propNumber)
    {
        bool isTrombone = s_propNames[propNumber - 1] == "trombone";
        foreach (var prop in m_thrownProps)
        {
            prop.SetPictures(Load(PictureOf(propNumber)), Load(UpsideDownPictureOf(propNumber)));
            prop.IsDrawnLying = isTrombone;
        }
        int[] places = [.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces];
        for (int i = 0; i < places.Length; i++)
        {
            // The guest and the rivals have figures of their own kind.
            bool isRival = i >= EtudeMainReel.OwnPlaces.Length;
            bool isGuest = places[i] == EtudeMainReel.OwnPlaces[^1];
            const int ownKind = 1, rivalKind = 2, guestKind = 3;
            int figureKind = isGuest ? guestKind : ownKind;
            if (isRival) figureKind = rivalKind;
            string figurePath = FigureOf(places[i]);
            string parentPath = figurePath[..figurePath.LastIndexOf('/')];
            var figure = AppUIManager.CreateInstance($"Prefab/3D/ShowMain/SdChr/SdChr{figureKind:00}",
                Object.FindByPath(parentPath)!, AppSceneEtudeMain.TagName);
            figure.Name = $"SdChr{places[i]:00}";
            figure.Get<CharactorSdScript>()!.SetTexture(Load(pictures[i]));
            var figureBody = figure.FindFirst<Puppet>()!;
            figureBody.CharacterId = characters[i];
            bool isLeader = places[i] == EtudeMainReel.OwnPlaces[0] || places[i] == EtudeMainReel.RivalPlaces[0];
            if (isLeader) figureBody.EmptyHands();
            yield return null;
        }
    }

    /// <summary>
    /// Hides all figures while the player reads the link skills. The first sequences bring the figures back.
    /// </summary>
    public void HideFigures()
    {
        foreach (int place in (int[])[.. EtudeMainReel.OwnPlaces, .. EtudeMainReel.RivalPlaces])
            Figure(place).Active = false;
    }

    /// <summary>Hides the thrown prop in the leaders' hands as soon as it lies on the white line again.</summary>
    protected override void AfterTick(float step)
    {
        if (!FallenProp.Active) return;
        foreach (var prop in m_thrownProps) if (prop.Object != FallenProp) prop.Object.Active = false;
    }

    static Texture? Load(string path) => AppResourceManager.Load<Texture>(path, AppSceneEtudeMain.TagName);
}
