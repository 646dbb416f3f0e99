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

    /// <summary>How far below the notice's upper edge the middle of the title is.</summary>
    const float TitleInset = 62;

    const float ButtonWidth = 210, ButtonHeight = 58, ButtonGap = 20;

    /// <summary>How far the buttons reach into the lower margin.</summary>
    const float ButtonOverhang = 8;

    /// <summary>The height of a button's lower edge, which stays when the face is pressed.</summary>
    const float EdgeHeight = 5;

    /// <summary>How much larger the notice is in upright windows, so that its letters stay as large.</summary>
    const float UprightScale = 1.35f;

    static readonly Colour s_backgroundColour = Colour.Parse("272150");
    static readonly Colour s_sheetColour = Colour.Parse("FFFBF2");
    static readonly Colour s_textColour = Colour.Parse("2D2145");

    /// <summary>The colours of the first button: its face and its lower edge.</summary>
    static readonly Colour s_firstButtonColour = Colour.Parse("FFC94D"),
        s_firstButtonEdgeColour = Colour.Parse("DE9228");

    /// <summary>The colours of all other buttons: their faces and their lower edges.</summary>
    static readonly Colour s_buttonColour = Colour.Parse("F6E3BF"), s_buttonEdgeColour = Colour.Parse("D9BF8F");

    string[] m_answers = [];
    Action<string> m_onAnswer = null!;

    /// <param name="answers">The words on the buttons. The enter key gives the first answer, the escape key the
    /// last.</param>
    /// <param name="onAnswer">Called with the chosen answer, when the notice is gone.</param>
    public static void Show(string title, string text, string[] answers, Action<string> onAnswer)
    {
        Canvas.Current.BackgroundColour = s_backgroundColour;
        var noticeObject = new SceneObject("Notice");
        new SceneObject("Camera", noticeObject) { Position = new(0, 0, -1) }.Add<Camera>();
        var root = new SceneObject("UIRoot", noticeObject);
        var uiRoot = root.Add<UiRoot>();
        bool isWindowUpright = uiRoot.ActiveHeight > uiRoot.ActiveWidth;
        var sheet = new SceneObject("Sheet", root) { Scale = new(isWindowUpright ? UprightScale : 1) };
        sheet.Add<Panel>();
        AddRectangle(sheet, "Paper", x: 0, y: 0, Width, Height, s_sheetColour, depth: 0);
        const float lineWidth = Width - 2 * Margin;
        AddLabel(sheet, "Title", title, x: 0, y: Height / 2 - TitleInset, lineWidth,
            height: 44, size: 32, FontWeight.ExtraBold, TextAlign.Left);
        AddLabel(sheet, "Text", text, x: 0, y: 12, lineWidth,
            height: 190, size: 22, FontWeight.SemiBold, TextAlign.Left);
        for (int i = 0; i < answers.Length; i++)
        {
            string answer = answers[i];
            float rightEdge = Width / 2 - Margin - i * (ButtonWidth + ButtonGap);
            float lowerEdge = -Height / 2 + Margin - ButtonOverhang;
            var buttonPosition = new Vector3(rightEdge - ButtonWidth / 2, lowerEdge + ButtonHeight / 2, 0);
            var button = new SceneObject($"Answer_{i}", sheet) { Position = buttonPosition };
            AddRectangle(button, "Edge", x: 0, y: -EdgeHeight, ButtonWidth, ButtonHeight,
                i == 0 ? s_firstButtonEdgeColour : s_buttonEdgeColour, depth: 1);
            var face = new SceneObject("Face", button);
            AddRectangle(face, "Face", x: 0, y: 0, ButtonWidth, ButtonHeight,
                i == 0 ? s_firstButtonColour : s_buttonColour, depth: 2);
            AddLabel(face, "Caption", answer, x: 0, y: 0, ButtonWidth,
                ButtonHeight, size: 24, FontWeight.ExtraBold, TextAlign.Centre);
            button.Add<TouchArea>().Extent = new(ButtonWidth, ButtonHeight + EdgeHeight, 0);
            button.Add<PressMotion>().Face = face;
            TouchEvents.Of(button).Click = _ => noticeObject.FindFirst<Notice>()!.Answer(answer);
        }
        var notice = noticeObject.Add<Notice>();
        notice.m_answers = answers;
        notice.m_onAnswer = onAnswer;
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

    static void AddRectangle(SceneObject parent, string name, float x,
        float y, float width, float height, Colour colour, int depth)
    {
        var rectangle = new SceneObject(name, parent) { Position = new(x, y, 0) }.Add<Picture>();
        rectangle.Texture = s_whiteTexture;
        rectangle.Tint = colour;
        rectangle.Width = width;
        rectangle.Height = height;
        rectangle.Depth = depth;
    }

    static readonly Texture s_whiteTexture = new(width: 1, height: 1, [255, 255, 255, 255], "white");

    static void AddLabel(SceneObject parent, string name, string text, float x, float y, float width, float height,
        float size, FontWeight weight, TextAlign align)
    {
        var label = new SceneObject(name, parent) { Position = new(x, y, 0) }.Add<Label>();
        label.Text = Label.EscapeColourCodes(text);
        label.FontSize = size;
        label.Weight = weight;
        label.Align = align;
        label.Tint = s_textColour;
        label.Width = width;
        label.Height = height;
        label.Depth = 3; // in front of the sheet and its buttons
        label.ShrinkToFit();
    }
}
