using Quorel.Engine.Text;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Desktop;

/// <summary>
/// A message to the player before the game can begin. It is made of letters and colours alone, because pictures and
/// texts may be what is missing.
/// </summary>
public sealed class Notice : Component
{
    const float Width = 800, Height = 400, Margin = 50;

    const float ButtonWidth = 210, ButtonHeight = 58;

    /// <summary>The height of a button's lower edge, which stays when the face is pressed.</summary>
    const float EdgeHeight = 5;

    /// <summary>How much larger the notice is in upright windows, so that its letters stay as large.</summary>
    const float UprightScale = 1.35f;

    static readonly Colour s_night = Colour.Parse("272150"), s_paper = Colour.Parse("FFFBF2"),
        s_ink = Colour.Parse("2D2145");

    /// <summary>The first button.</summary>
    static readonly Colour s_lamp = Colour.Parse("FFC94D"), s_lampEdge = Colour.Parse("DE9228");

    /// <summary>All other buttons.</summary>
    static readonly Colour s_pale = Colour.Parse("F6E3BF"), s_paleEdge = Colour.Parse("D9BF8F");

    string[] m_answers = [];
    Action<string> m_onAnswer = null!;

    /// <param name="answers">The words on the buttons. The enter key gives the first answer, the escape key the
    /// last.</param>
    /// <param name="onAnswer">Called with the chosen answer, when the notice is gone.</param>
    public static void Show(string title, string text, string[] answers, Action<string> onAnswer)
    {
        Canvas.Current.BackgroundColour = s_night;
        var top = new SceneObject("Notice");
        new SceneObject("Camera", top) { Position = new(0, 0, -1) }.Add<Camera>();
        var root = new SceneObject("UIRoot", top);
        var fit = root.Add<UiRoot>();
        float scale = fit.ActiveHeight > fit.ActiveWidth ? UprightScale : 1;
        var sheet = new SceneObject("Sheet", root) { Scale = new(scale) };
        sheet.Add<Panel>();
        AddRectangle(sheet, "Paper", 0, 0, Width, Height, s_paper, 0);
        const float lineWidth = Width - 2 * Margin;
        AddLabel(sheet, "Title", title, 0, Height / 2 - 62, lineWidth, 44, 32, FontWeight.ExtraBold, TextAlign.Left);
        AddLabel(sheet, "Text", text, 0, 12, lineWidth, 190, 22, FontWeight.SemiBold, TextAlign.Left);
        for (int i = 0; i < answers.Length; i++)
        {
            string answer = answers[i];
            var button = new SceneObject($"Answer_{i}", sheet)
            {
                Position = new(Width / 2 - Margin - ButtonWidth / 2 - i * (ButtonWidth + 20),
                    -Height / 2 + Margin + ButtonHeight / 2 - 8, 0),
            };
            AddRectangle(button, "Edge", 0, -EdgeHeight, ButtonWidth, ButtonHeight,
                i == 0 ? s_lampEdge : s_paleEdge, 1);
            var face = new SceneObject("Face", button);
            AddRectangle(face, "Face", 0, 0, ButtonWidth, ButtonHeight, i == 0 ? s_lamp : s_pale, 2);
            AddLabel(face, "Caption", answer, 0, 0, ButtonWidth, ButtonHeight, 24, FontWeight.ExtraBold,
                TextAlign.Centre);
            button.Add<TouchArea>().Extent = new(ButtonWidth, ButtonHeight + EdgeHeight, 0);
            button.Add<PressMotion>().Face = face;
            TouchEvents.Of(button).Click = _ => top.FindFirst<Notice>()!.Answer(answer);
        }
        var notice = top.Add<Notice>();
        (notice.m_answers, notice.m_onAnswer) = (answers, onAnswer);
    }

    protected override void Tick(float step)
    {
        if (Scene.Current.Touches.IsPressed(Key.Enter)) Answer(m_answers[0]);
        else if (Scene.Current.Touches.IsPressed(Key.Escape)) Answer(m_answers[^1]);
    }

    void Answer(string answer)
    {
        Object.Discard();
        m_onAnswer(answer);
    }

    static void AddRectangle(SceneObject under, string name, float x, float y, float width, float height, Colour colour,
        int depth)
    {
        var patch = new SceneObject(name, under) { Position = new(x, y, 0) }.Add<Picture>();
        (patch.Texture, patch.Tint, patch.Width, patch.Height, patch.Depth) = (s_white, colour, width, height, depth);
    }

    static readonly Texture s_white = new(1, 1, [255, 255, 255, 255], "white");

    static void AddLabel(SceneObject under, string name, string text, float x, float y, float width, float height,
        float size, FontWeight weight, TextAlign align)
    {
        var label = new SceneObject(name, under) { Position = new(x, y, 0) }.Add<Label>();
        (label.Text, label.FontSize, label.Weight, label.Align, label.Tint) = (Label.EscapeMarks(text), size, weight,
            align, s_ink);
        (label.Width, label.Height, label.Depth) = (width, height, 3);
        label.ShrinkToFit();
    }
}
