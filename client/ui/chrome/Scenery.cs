namespace Quorel.Ui.Chrome;

/// <summary>
/// A place, painted on five pictures that slide a little against each other. High windows show more than was
/// painted: behind a page the place is then enlarged, and where people stand in it, its ground and sky are extended.
/// </summary>
public sealed class Scenery : Component
{
    /// <summary>The pictures' pixels per unit.</summary>
    const float PixelsPerUnit = 1.25f;

    /// <summary>The pictures' lower and upper edge.</summary>
    const float FloorY = -360, SkyY = 540;

    /// <summary>The seconds in which the pictures sway once to and fro.</summary>
    const float SwayPeriod = 24;

    /// <summary>The width that the pictures cover however far they slide, in units.</summary>
    public const float CoveredWidth = 1696;

    /// <summary>The names of the pictures from back to front.</summary>
    public static readonly string[] Layers = ["sky", "far", "middle", "near", "front"];

    const int FarLayer = 1, MiddleLayer = 2;

    /// <summary>How far each picture slides, in units.</summary>
    static readonly float[] s_slideDistances = [0, 2, 4, 7, 11];

    /// <summary>The pictures from back to front.</summary>
    [Authored] Picture[] m_pictures = [];

    /// <summary>Whether the place may be enlarged, since nobody stands in it.</summary>
    [Authored] public bool m_grows;

    /// <summary>
    /// How far above the lower edge the painted walls end, in units, in a place whose walls can be pulled up out of
    /// sight; 0 when they stand on the ground.
    /// </summary>
    [Authored] public float HeightOfWallsEnd { get; set; }

    /// <summary>
    /// How much further than the pictures the ground reaches on both sides, in units, in a place that people walk past.
    /// </summary>
    [Authored] public float GroundBesidePictures { get; set; }

    readonly Dictionary<(Picture Extended, bool Above), Picture> m_extensions = [];
    string m_name = "";

    /// <summary>Whether some pictures are still being read.</summary>
    bool m_isLoading;

    /// <summary>
    /// How far the front picture has moved to the left for somebody who walks past it, in units. Pictures further off
    /// move less.
    /// </summary>
    public float PassedDistance { get; set; }

    public static string PathOf(string name, string layer) => $"Img/Scene/{name}_{layer}.png";

    public static void Download(string name, Tag tagName)
    {
        foreach (string layer in Layers) AppResourceManager.Download(PathOf(name, layer), tagName);
    }

    /// <summary>
    /// Reads a place's pictures on another thread, so that the frame that shows them first doesn't take long.
    /// </summary>
    public static Task Preload(string name, Tag tagName)
    {
        var pictures = Array.ConvertAll(Layers,
            layer => AppResourceManager.Load<Texture>(PathOf(name, layer), tagName));
        return BackgroundWork.Run(() =>
        {
            // A picture is read when somebody asks for its rows.
            foreach (var picture in pictures) _ = picture?.SolidRows;
        });
    }

    /// <summary>Shows a place behind the screen instead of the usual background.</summary>
    public static void ShowBehindScreen(string name, Tag tagName)
    {
        StaticMenu.Instance?.BgOff();
        AppUIManager.CreateInstance<Scenery>(CommonBgManager.PathHome, App.UI.Back, tagName).Show(name, tagName);
    }

    public void Show(string name, Tag tagName)
    {
        if (name == m_name) return;
        m_name = name;
        for (int i = 0; i < m_pictures.Length; i++)
            m_pictures[i].Texture = AppResourceManager.Load<Texture>(PathOf(name, Layers[i]), tagName);
        PlacePictures();
    }

    protected override void Begin() => PlacePictures();

    protected override void Shown()
    {
        Canvas.Current.Resized += PlacePictures;
        PlacePictures();
    }

    protected override void Hidden() => Canvas.Current.Resized -= PlacePictures;

    /// <summary>Places all pictures with their lower edge at the floor, however high they are.</summary>
    void PlacePictures()
    {
        bool canBeEnlarged = m_grows;
        float halfHeight = UiRoot.HeightIn(Canvas.Current.Size) / 2,
            paintedHeight = SkyY - FloorY,
            scale = canBeEnlarged ? Math.Max(1, 2 * halfHeight / paintedHeight) : 1,
            floor = canBeEnlarged ? Math.Min(FloorY, -halfHeight) : FloorY;
        // When a parent enlarges the place with the people in it, the window's edges have other coordinates here.
        Vector3 windowTop = Vector3.UnitY, windowBottom = -Vector3.UnitY;
        float heightAboveMiddle = Math.Max(halfHeight, Object.FromScenePoint(windowTop).Y),
            heightBelowMiddle = Math.Max(halfHeight, -Object.FromScenePoint(windowBottom).Y);
        // The pictures are placed from front to back, so that the rows hidden by the pictures in front can be left out.
        // In places where people stand nothing is left out, since the pictures in front may be pulled up out of sight.
        int hiddenRows = 0;
        m_isLoading = false;
        for (int i = m_pictures.Length - 1; i >= 0; i--)
        {
            var picture = m_pictures[i];
            if (picture.Texture is not { } texture) continue;
            // A picture is only cut when that saves more than a quarter of its rows.
            bool isWorthCutting = hiddenRows > texture.Height / 4 && hiddenRows < texture.Height;
            int rowsBelowWall = i is FarLayer or MiddleLayer ? (int)(HeightOfWallsEnd * PixelsPerUnit) : 0;
            int rowsCutBelow = canBeEnlarged && isWorthCutting ? hiddenRows : rowsBelowWall;
            if (!canBeEnlarged) hiddenRows = 0;
            else if (texture.ArePaintedAreasKnown) hiddenRows = Math.Max(hiddenRows, texture.SolidRows);
            else m_isLoading = true;
            int shownRows = texture.Height - rowsCutBelow;
            if (rowsCutBelow == 0) picture.Texture = texture;
            else picture.Part = new(texture, new(0, rowsCutBelow, texture.Width, shownRows), new(0.5f));
            float unitsPerPixel = scale / PixelsPerUnit;
            (picture.Width, picture.Height) = (texture.Width * unitsPerPixel, shownRows * unitsPerPixel);
            float pictureMiddleY = floor + rowsCutBelow * unitsPerPixel + picture.Height / 2;
            picture.Object.Position = new(0, pictureMiddleY, picture.Object.Position.Z);
            if (canBeEnlarged) continue;
            bool reachesSky = floor + picture.Height > SkyY - 1, isFrontPicture = i == m_pictures.Length - 1;
            if (reachesSky) ExtendPicture(picture, isAbove: true, heightAboveMiddle - floor - picture.Height);
            if (!isFrontPicture && rowsCutBelow == 0) ExtendPicture(picture, isAbove: false, floor + heightBelowMiddle);
        }
    }

    /// <summary>Extends a picture to the window's edge with its outermost rows.</summary>
    void ExtendPicture(Picture picture, bool isAbove, float height)
    {
        if (!m_extensions.TryGetValue((picture, isAbove), out var extension))
        {
            if (height <= 0) return;
            m_extensions[(picture, isAbove)] = extension = new() { Depth = picture.Depth };
            new SceneObject(isAbove ? "Above" : "Below", picture.Object) { Layer = picture.Object.Layer }
                .Add(extension);
        }
        extension.Object.Active = height > 0;
        if (height <= 0 || picture.Texture is not { } texture) return;
        const int repeatedRows = 2, overlapHeight = 1;
        int firstRow = isAbove ? texture.Height - repeatedRows : 0;
        extension.Part = new(texture, new(0, firstRow, texture.Width, repeatedRows), new(0.5f, 0.5f));
        float extraGroundWidth = 2 * GroundBesidePictures;
        extension.Width = isAbove ? picture.Width : picture.Width + extraGroundWidth;
        extension.Height = height;
        float distance = (picture.Height + height - overlapHeight) / 2;
        extension.Object.Position = new(0, isAbove ? distance : -distance, 0);
    }

    protected override void Tick(float step)
    {
        bool areAllRead =
            Array.TrueForAll(m_pictures, static picture => picture.Texture is not { ArePaintedAreasKnown: false });
        if (m_isLoading && areAllRead) PlacePictures();
        float swayPosition = MathF.Sin((float)(Time.Now * MathF.Tau / SwayPeriod));
        // Multiplied with its slide distance, this places each picture; the front picture slides furthest.
        float slidePosition = swayPosition - PassedDistance / s_slideDistances[^1];
        for (int i = 1; i < m_pictures.Length; i++)
        {
            var picture = m_pictures[i].Object;
            picture.Position = picture.Position with { X = s_slideDistances[i] * slidePosition };
        }
    }
}
