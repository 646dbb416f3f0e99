using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>
/// A place in a season, at an hour and in some weather. Outside, the scene gets the sky and the light of the hour, but
/// its lamps don't. A room only changes what its windows show, and by day its lamps are out. Painted sets stay as they
/// are.
/// </summary>
public sealed record PlacePicture(StoryWorld.Place Place, string Season, string Hour, string[] Weathers) : StoryPicture
{
    const string NightTint = "#6A62AC", StormTint = "#8E86C4";
    static readonly XNamespace s_svg = "http://www.w3.org/2000/svg";

    bool IsDay => Hour is "morning" or "noon";
    bool HasWeather(string weather) => Weathers.Contains(weather);

    /// <summary>The name of the place's drawing that comes nearest to the season and the hour.</summary>
    string Scene => Place.Scene switch
    {
        "home" => $"home-{Season}-{Hour}",
        "stage" => IsDay ? "stage-day" : "stage-night",
        var scene => scene,
    };

    /// <summary>The hour in whose light the place is drawn.</summary>
    string DrawnHour => Place.Scene switch
    {
        "home" => Hour,
        "stage" => IsDay ? "noon" : "night",
        _ => Place.Hour,
    };

    /// <summary>The name of the drawing whose sky is seen outside and through windows.</summary>
    string SkyScene => $"home-{Season}-{Hour}";

    public string Label => string.Join(' ', [Place.Scene, Season, Hour, .. Weathers]);
    public string Path => $"Img/StoryBg02/StoryBg02_{Label.Replace(' ', '-')}.png";

    /// <summary>The effect of the weather: "Snow", "Rain", "Fog" or nothing.</summary>
    public string Weather
    {
        get
        {
            if (!Place.IsOutside) return "";
            if (HasWeather("snow")) return "Snow";
            if (HasWeather("rain") || HasWeather("storm")) return "Rain";
            return HasWeather("fog") ? "Fog" : "";
        }
    }

    /// <summary>Whether the departures board hangs at the place, and its letters can be read.</summary>
    public bool HasBoard => Place.Scene == "ferry-hall" && !HasWeather("dark");

    protected override string[] CodeFiles => ["SceneJobs"];
    protected override IEnumerable<string> Drawings => Scenes;
    public string[] Scenes => ["scenes/" + Scene, "scenes/" + SkyScene];
    public override string ToString() => Label + Place;

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path)
    {
        using var bitmap = Drawing.CreateBitmap((int)(SceneJobs.SheetWidth * SceneJobs.Scale),
            (int)(SceneJobs.SheetHeight * SceneJobs.Scale));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(SceneJobs.Scale);
            Draw(canvas, contentFolder);
        }
        Drawing.WriteJpeg(bitmap, path);
    }

    /// <summary>Draws the place, as large as sheets of scenery are.</summary>
    /// <param name="layers">The layers to draw; null for all.</param>
    public void Draw(SKCanvas canvas, string contentFolder, string[]? layers = null)
    {
        SvgFile Open(string scene) => new(System.IO.Path.Combine(contentFolder, "art", "scenes", scene + ".svg"));
        var scene = Open(Scene);
        bool isIndoorSet = !Place.IsOutside && Place.Hour != "" && Scene.StartsWith("set-", StringComparison.Ordinal);
        bool isSameAtAllHours = isIndoorSet || Place.Scene == "home" || Scene == "curtain";
        string[] tints = isSameAtAllHours ? [] : [.. GetTints()];
        if (HasWeather("storm")) tints = [.. tints, StormTint];
        if (HasWeather("dark")) tints = [.. tints, NightTint];
        string[] skyTints = (HasWeather("storm"), HasWeather("dark")) switch
        {
            (true, _) => [StormTint],
            (_, true) => [NightTint],
            _ => [],
        };
        bool hasLitLamps = !HasWeather("dark") && (isSameAtAllHours || !IsDay || Place.IsOutside && DrawnHour == Hour);
        foreach (var layer in scene.Groups)
        {
            string name = layer.Attribute("id")!.Value;
            if (layers?.Contains(name) == false) continue;
            if (name == "sky" && !isSameAtAllHours)
            {
                var sky = Open(SkyScene);
                DrawLayer(canvas, sky,
                    sky.Groups.First(static group => group.Attribute("id")!.Value == "sky"), skyTints);
                continue;
            }
            DrawLayer(canvas, scene, WithoutLamps(layer), tints);
            if (hasLitLamps && OnlyLamps(layer) is { } litLamps) DrawLayer(canvas, scene, litLamps, []);
        }
        if (HasWeather("fog")) canvas.DrawColor(SKColor.Parse("#F4EEFA").WithAlpha(90), SKBlendMode.SrcOver);
    }

    static void DrawLayer(SKCanvas canvas, SvgFile file, XElement group, string[] tints)
    {
        using var paint = new SKPaint();
        foreach (string colour in tints)
        {
            var filter = SKColorFilter.CreateBlendMode(SKColor.Parse(colour), SKBlendMode.Modulate);
            paint.ColorFilter = paint.ColorFilter == null
                ? filter
                : SKColorFilter.CreateCompose(filter, paint.ColorFilter);
        }
        canvas.SaveLayer(paint);
        SceneJobs.DrawOnSheet(canvas, file, group);
        canvas.Restore();
    }

    IEnumerable<string> GetTints()
    {
        if (!Place.IsOutside) yield break;
        const string eveningToNightTint = StormTint; // a drawing of the evening is rather dark already
        bool isDrawnByDay = DrawnHour is "morning" or "noon";
        if (DrawnHour != Hour)
            switch (Hour)
            {
                case "morning" when isDrawnByDay: yield return "#F4D8E4"; break;
                case "evening" when isDrawnByDay: yield return "#CE9EC4"; break;
                case "night": yield return isDrawnByDay ? NightTint : eveningToNightTint; break;
            }
        if (Season == "autumn") yield return "#F0DCCF";
        if (Season == "winter") yield return "#DDE8FA";
    }

    static bool IsLamp(XElement element) => element.Attribute("data-move")?.Value == "lamps";

    static XElement WithoutLamps(XElement layer)
    {
        var copy = new XElement(layer);
        foreach (var lamp in copy.Descendants().Where(IsLamp).ToList()) lamp.Remove();
        return copy;
    }

    /// <summary>Returns the lamps of a layer and nothing else, or null if there are none.</summary>
    static XElement? OnlyLamps(XElement layer)
    {
        if (!layer.Descendants().Any(IsLamp)) return null;
        var copy = new XElement(layer);
        foreach (var element in copy.Descendants().ToList())
        {
            bool isKept = element.AncestorsAndSelf().Any(static one => IsLamp(one) || one.Name == s_svg + "clipPath")
                || element.Descendants().Any(IsLamp);
            if (element.Parent != null && !isKept) element.Remove();
        }
        return copy;
    }
}
