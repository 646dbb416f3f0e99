using Quorel.Content.Pictures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Content.Templates;

/// <summary>What a gauge shows: lung power, stage power, experience, closeness, or what is above the maximum.</summary>
public enum GaugeOf { Lp, Sp, Exp, Heart, Gold }

public enum BadgeOf { New, Clear, Max, Sale, Dot }

public sealed partial class TemplateMaker
{
    /// <summary>A comma stands after every third digit, from the right.</summary>
    internal const int DigitsBetweenCommas = 3;

    /// <summary>
    /// Returns a number from 0 to below <paramref name="range"/>. It looks like a random one, but is always the same.
    /// </summary>
    /// <param name="step">How far the numbers of neighbours are apart.</param>
    public static int PseudoRandom(int index, int step, int range) => index * step % range;

    /// <summary>Starts all particles below the object each time the object is switched on.</summary>
    /// <param name="headStart">How many seconds the particles seem to have been falling when they appear.</param>
    public TemplateMaker StartsParticles(float headStart = 0) =>
        Add<EffectPlayer>(player => player.HeadStart = headStart);

    /// <summary>Adds a gauge whose child "Fill" is filled from the left.</summary>
    public TemplateMaker Gauge(string name, GaugeOf kind, float w,
        float filledShare = 1, float x = 0, float y = 0, bool isSmall = false)
    {
        string sizeName = isSmall ? "GaugeS" : "Gauge";
        // Gold shows what goes over a full gauge.
        string fillName = kind == GaugeOf.Gold ? "Over" : $"{kind}";
        var gauge = Sprite(name, $"{sizeName}_Back", x, y, w);
        gauge.Sprite("Fill", $"{sizeName}_Fill_{fillName}", 0, 0, w).Set<Sprite>(fill => fill.Filled = filledShare);
        return gauge;
    }

    /// <summary>Adds small sprites that fly when code lets them.</summary>
    /// <param name="maxCount">The most sprites that fly at once.</param>
    public TemplateMaker Particles(string name, int maxCount, Action<Particles> set, params string[] sprites) =>
        Group(name).Add<Particles>(particles =>
        {
            particles.Atlas = m_page.Assets.AtlasOf(sprites[0]);
            particles.Sprites = sprites;
            particles.MaxCount = maxCount;
            set(particles);
        });

    public TemplateMaker Badge(string name, BadgeOf kind, float x = 0, float y = 0)
    {
        var badge = Sprite(name, $"Badge_{kind}", x, y);
        return kind == BadgeOf.New ? badge.Animate(Moves.Nod) : badge;
    }

    /// <summary>Lets the object show a painted place which is enlarged until it fills high windows.</summary>
    public TemplateMaker GrowingScenery() => Add<Scenery>(static scenery => scenery.m_grows = true);

    /// <summary>Adds the layers of a <see cref="Scenery"/> from back to front.</summary>
    public TemplateMaker SceneryLayers(string scenery)
    {
        for (int i = 0; i < Scenery.Layers.Length; i++)
            SceneryLayer($"Picture{i + 1}", path: Scenery.PathOf(scenery, Scenery.Layers[i]));
        return this;
    }

    /// <summary>Adds a picture of the size that all layers of sceneries have.</summary>
    public TemplateMaker SceneryLayer(string name, float x = 0, float y = 0, string? path = null) =>
        Picture(name, SceneJobs.SheetWidth, SceneJobs.SheetHeight, x, y, path);

    /// <summary>Adds a card's comedy, action and serious values. Favoured cards have them in other colours.</summary>
    public TemplateMaker CardValues(string name, float x = 0, float y = 0)
    {
        const float valueDistance = 66;
        var values = Group(name, x, y);
        for (int valueIndex = 0; valueIndex < 3; valueIndex++)
        {
            values.Sprite($"Icon{valueIndex + 1}", $"Icon_Type0{valueIndex + 1}", valueIndex * valueDistance, 0,
                w: 22, h: 22);
            values.Label($"0{valueIndex + 1}", "120", Letters.NoteBold, valueIndex * valueDistance + 15, 1,
                align: TextAlign.Left)
                .Add<UILabelColorContainer>(static looks => looks.UILabelColor =
                    [TextColours(Paint.Ink), TextColours(Paint.Curtain)]);
        }
        return values;
    }

    /// <summary>Adds a badge with a number, in its child "Num".</summary>
    public TemplateMaker CountBadge(string name, int count, float x = 0, float y = 0)
    {
        var badge = Sprite(name, "Badge_Count", x, y);
        badge.Label("Num", count.ToString(), Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1)
            .MaxWidth(18);
        return badge;
    }

    /// <summary>
    /// Adds a number of digit sprites that ends at its place: "Num_1" for the units, "Num_2" for the tens, with
    /// "Comma_1" before the thousands.
    /// </summary>
    /// <param name="family">Num_Time (12 x 18), Num_Gauge (16 x 24), Num_Rank (26 x 40) or Num01 (52 x 82).</param>
    public TemplateMaker Counter(string name, string family, int digits,
        float x = 0, float y = 0, Colour? tint = null, bool hasCommas = true)
    {
        var counter = Group(name, x, y);
        float nextX = 0;
        for (int i = 1; i <= digits; i++)
        {
            bool isAfterComma = hasCommas && i > 1 && i % DigitsBetweenCommas == 1;
            if (isAfterComma) AddDigit($"Comma_{i / DigitsBetweenCommas}", "Comma");
            AddDigit($"Num_{i}", "0");
        }
        return counter;

        void AddDigit(string digit, string sign)
        {
            var sprite = counter.Sprite(digit, $"{family}_{sign}", tint: tint).Object;
            float width = sprite.Get<Sprite>()!.Width;
            sprite.Position = new(nextX - width / 2, 0, 0);
            nextX -= width;
        }
    }

    /// <summary>Adds a total in large digits, and above it what was just won, in "NumPt" and "NumPlusPt".</summary>
    /// <param name="pivot">The point of each number that lies at its place.</param>
    public TemplateMaker Points(string name, int digits, float x = 0, float y = 0, Pivot pivot = Pivot.Right)
    {
        var points = Group(name, x, y);
        var totalNumber = new CommonPoint.NumPt();
        var wonNumber = new CommonPoint.NumPlusPt();
        AddNumber(totalNumber, "NumPt", 0, scale: 1);
        AddNumber(wonNumber, "NumPlusPt", 64, scale: 0.6f)
            .Add<WidgetColorContainerMaster>(colours =>
            {
                colours.WidgetColor = [Colour.White, Colour.White.WithAlpha(0.5f)];
                wonNumber.m_colorContainer = colours;
            });
        return points.Add<CommonPoint>(point => (point.m_numPt, point.m_numPlusPt) = (totalNumber, wonNumber));

        TemplateMaker AddNumber(CommonPoint.NumPt number, string part, float y, float scale)
        {
            var row = points.Group(part, 0, y);
            row.Object.Scale = new(scale, scale, 1);
            row.Add<Table>(table => (table.Pivot, number.m_table) = (pivot, table));
            number.m_numList = new Sprite[digits];
            number.m_commaList = new Sprite[(digits - 1) / DigitsBetweenCommas];
            for (int i = digits - 1; i >= 0; i--)
            {
                number.m_numList[i] = row.Sprite($"Num{i + 1}", "Num01_0").Object.Get<Sprite>()!;
                bool hasCommaAfter = i > 0 && i % DigitsBetweenCommas == 0;
                if (!hasCommaAfter) continue;
                int commaNumber = i / DigitsBetweenCommas;
                number.m_commaList[commaNumber - 1] =
                    row.Sprite($"Comma{commaNumber}", "Num01_Comma").Object.Get<Sprite>()!;
            }
            return row;
        }
    }

    /// <summary>Adds dots for pages, "01", "02" and so on, the first one lit.</summary>
    public TemplateMaker PageMarks(string name, int pages, float x = 0, float y = 0)
    {
        var marks = Group(name, x, y);
        for (int i = 0; i < pages; i++)
            marks.Sprite($"{i + 1:00}", i == 0 ? "Dot_1" : "Dot_0", (i - (pages - 1) / 2f) * 24);
        return marks;
    }

    /// <summary>Adds a track with a round thumb that the player moves from left to right.</summary>
    public TemplateMaker Slider(string name, float w, float x = 0, float y = 0)
    {
        var slider = Group(name, x, y);
        var track = slider.Sprite("Track", "Slider_Back", 0, 0, w).AddTouchArea(w);
        track.Sprite("Fill", "Slider_Fill", 0, 0, w);
        track.Sprite("Thumb", "Slider_Thumb", -w / 2).AddTouchArea();
        return slider.Add<ScrollBar>(static bar =>
        {
            bar.Vertical = false;
            bar.IsThumbSizeFixed = true;
        });
    }
}
