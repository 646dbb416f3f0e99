namespace Quorel.Ui.Chrome;

/// <summary>
/// The picture of a place on five sheets that slide a little against each other. High windows show more than was
/// painted: behind a page the place is then enlarged, and where people stand in it, its ground and sky are extended.
/// </summary>
public sealed class Scenery : Component
{
    /// <summary>The pictures' pixels per unit, and the heights of their lower and upper edge in units.</summary>
    const float Scale = 1.25f, Floor = -360, Sky = 540;
    const float Sway = 24;

    /// <summary>The width that the pictures cover however far the sheets slide, in units.</summary>
    public const float Widest = 1696;

    const int Far = 1, Middle = 2;
    static readonly string[] s_layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>How far each sheet slides, in units.</summary>
    static readonly float[] s_ways = [0, 2, 4, 7, 11];

    /// <summary>The sheets from back to front.</summary>
    [Authored] Picture[] m_sheets = [];

    /// <summary>Whether the place may be enlarged, since nobody stands in it.</summary>
    [Authored] public bool m_grows;

    /// <summary>
    /// How far above the lower edge the walls end, in units, when they can be hauled up; 0 when they stand on the
    /// ground.
    /// </summary>
    [Authored] public float m_wallEnd;

    /// <summary>How much further the ground reaches on both sides, in units, for people who walk past it.</summary>
    [Authored] public float m_passing;
    readonly Dictionary<(Picture Sheet, bool Above), Picture> m_further = [];
    string m_name = "";

    /// <summary>Whether some pictures are still being read.</summary>
    bool m_waits;

    /// <summary>
    /// How far somebody who walks past has left the front sheet behind, in units. Sheets further off move less.
    /// </summary>
    public float Passed { get; set; }

    public static string PathOf(string name, string layer) => $"Img/Scene/{name}_{layer}.png";

    public static void Download(string name, Tag tagName)
    {
        foreach (string layer in s_layers) AppResourceManager.Download(PathOf(name, layer), tagName);
    }

    /// <summary>
    /// Reads a place's pictures on another thread, so that the frame that shows them first doesn't take long.
    /// </summary>
    public static Task Read(string name, Tag tagName)
    {
        var pictures = Array.ConvertAll(s_layers,
            layer => AppResourceManager.Load<Texture>(PathOf(name, layer), tagName));
        return Aside.Run(() =>
        {
            foreach (var picture in pictures) _ = picture?.SolidRows;
        });
    }

    /// <summary>Shows a place behind the screen instead of the usual background.</summary>
    public static void Put(string name, Tag tagName)
    {
        StaticMenu.Instance?.BgOff();
        AppUIManager.CreateInstance<Scenery>(CommonBgManager.PathHome, App.UI.Back, tagName).Show(name, tagName);
    }

    public void Show(string name, Tag tagName)
    {
        if (name == m_name) return;
        m_name = name;
        for (int i = 0; i < m_sheets.Length; i++)
            m_sheets[i].Texture = AppResourceManager.Load<Texture>(PathOf(name, s_layers[i]), tagName);
        Stand();
    }

    protected override void Begin() => Stand();

    protected override void Shown()
    {
        Canvas.Current.Resized += Stand;
        Stand();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Stand;

    /// <summary>Places all sheets with their lower edge at the floor, however high they are.</summary>
    void Stand()
    {
        float edge = UiRoot.HeightIn(Canvas.Current.Size) / 2,
            size = m_grows ? Math.Max(1, 2 * edge / (Sky - Floor)) : 1,
            floor = m_grows ? Math.Min(Floor, -edge) : Floor;
        // When a parent enlarges the place with the people in it, the window's edges have other coordinates here.
        float top = Math.Max(edge, Object.FromScene(Vector3.UnitY).Y),
            bottom = Math.Max(edge, -Object.FromScene(-Vector3.UnitY).Y);
        // From front to back, to leave out what the sheets in front hide. Where people stand, sheets may be hauled up
        // and then hide nothing.
        int hidden = 0;
        m_waits = false;
        for (int i = m_sheets.Length - 1; i >= 0; i--)
        {
            var sheet = m_sheets[i];
            if (sheet.Texture is not { } texture) continue;
            int from = m_grows && hidden > texture.Height / 4 && hidden < texture.Height
                ? hidden
                : i is Far or Middle ? (int)(m_wallEnd * Scale)
                : 0;
            if (!m_grows) hidden = 0;
            else if (texture.IsKnown) hidden = Math.Max(hidden, texture.SolidRows);
            else m_waits = true;
            if (from == 0) sheet.Texture = texture;
            else sheet.Part = new(texture, new(0, from, texture.Width, texture.Height - from), new(0.5f));
            float unit = size / Scale;
            (sheet.Width, sheet.Height) = (texture.Width * unit, (texture.Height - from) * unit);
            sheet.Object.Place = new(0, floor + from * unit + sheet.Height / 2, sheet.Object.Place.Z);
            if (m_grows) continue;
            // Only sheets that reach up to the sky are extended upwards, and the front sheet isn't extended downwards.
            if (floor + sheet.Height > Sky - 1) GoOn(sheet, true, top - floor - sheet.Height);
            if (i < m_sheets.Length - 1 && from == 0) GoOn(sheet, false, floor + bottom);
        }
    }

    /// <summary>Extends a sheet to the window's edge with its outermost rows.</summary>
    void GoOn(Picture sheet, bool above, float height)
    {
        if (!m_further.TryGetValue((sheet, above), out var further))
        {
            if (height <= 0) return;
            m_further[(sheet, above)] = further = new() { Depth = sheet.Depth };
            new SceneObject(above ? "Above" : "Below", sheet.Object) { Layer = sheet.Object.Layer }.Add(further);
        }
        further.Object.Active = height > 0;
        if (height <= 0 || sheet.Texture is not { } texture) return;
        further.Part = new(texture, new(0, above ? texture.Height - 2 : 0, texture.Width, 2), new(0.5f, 0.5f));
        (further.Width, further.Height) = (sheet.Width + (above ? 0 : 2 * m_passing), height);
        further.Object.Place = new(0, (above ? 1 : -1) * (sheet.Height + height - 1) / 2, 0);
    }

    protected override void Tick(float step)
    {
        if (m_waits && Array.TrueForAll(m_sheets, static sheet => sheet.Texture is not { IsKnown: false })) Stand();
        float at = MathF.Sin((float)(Time.Now * MathF.Tau / Sway));
        for (int i = 1; i < m_sheets.Length; i++)
        {
            var sheet = m_sheets[i].Object;
            sheet.Place = sheet.Place with { X = s_ways[i] * (at - Passed / s_ways[^1]) };
        }
    }
}
