namespace Quorel.Ui.Chrome;

/// <summary>A place in five sheets that slide a little against each other, as scenery does in a draught.</summary>
public sealed class Scenery : Component
{
    /// <summary>Pixels of the pictures for each unit, and where their lower edge lies.</summary>
    const float Scale = 1.25f, Floor = -360;
    const float Sway = 24;
    static readonly string[] s_layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>How far each sheet slides, in units.</summary>
    static readonly float[] s_ways = [0, 2, 4, 7, 11];

    /// <summary>From back to front.</summary>
    [Authored] Picture[] m_sheets = [];
    string m_name = "";

    public static string PathOf(string name, string layer) => $"Img/Scene/{name}_{layer}.png";

    public static void Download(string name, string tagName)
    {
        foreach (string layer in s_layers) AppResourceManager.Download(PathOf(name, layer), tagName);
    }

    /// <summary>Stands behind a screen in place of what the frame shows there.</summary>
    public static void Put(string name, string tagName)
    {
        StaticMenu.Instance?.BgOff();
        AppUIManager.CreateInstance(CommonBgManager.PathHome, App.UI.Back, tagName).First<Scenery>()!.Show(name, tagName);
    }

    public void Show(string name, string tagName)
    {
        if (name == m_name) return;
        m_name = name;
        for (int i = 0; i < m_sheets.Length; i++) m_sheets[i].Texture = AppResourceManager.Load<Texture>(PathOf(name, s_layers[i]), tagName);
        Stand();
    }

    protected override void Begin() => Stand();

    /// <summary>All sheets end at the floor, however high they are.</summary>
    void Stand()
    {
        foreach (var sheet in m_sheets)
        {
            if (sheet.Texture is not { } texture) continue;
            (sheet.Width, sheet.Height) = (texture.Width / Scale, texture.Height / Scale);
            sheet.Object.Place = new(0, Floor + sheet.Height / 2, sheet.Object.Place.Z);
        }
    }

    protected override void Tick(float step)
    {
        float at = MathF.Sin((float)(Time.Now * MathF.Tau / Sway));
        for (int i = 1; i < m_sheets.Length; i++)
        {
            var sheet = m_sheets[i].Object;
            sheet.Place = sheet.Place with { X = s_ways[i] * at };
        }
    }
}
