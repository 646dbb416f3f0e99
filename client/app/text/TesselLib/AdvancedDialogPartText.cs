namespace TesselLib;

/// <summary>Makes labels for dialogs, in the styles that the template lists.</summary>
public sealed class AdvancedDialogPartText : Component
{
    [Authored]
    public sealed class UILabelParams
    {
        /// <summary>Notes for the template's authors.</summary>
        public string Description = "", SampleText = "";

        /// <summary>The label's place in the part of the dialog that contains it.</summary>
        public Vector3 Position;

        /// <summary>The most lines of the text. The rest is cut off; 0 means no limit.</summary>
        public int MaxLines;
        public Vector2 WidgetSize;
        public int FontSize;
        public TextEffect LabelEffect;
        public Pivot Pivot;
    }

    [Authored] public Template LabelObj = null!;
    [Authored] public UILabelParams[] LabelParams = [];

    protected override void Made() => AdvancedDialogBase.CheckPreview(Object);

    /// <summary>Makes a label with a text. Returns false when there is no such style.</summary>
    public bool MakeTextPart(int textTypeIndex, string text, out SceneObject? textPart)
    {
        textPart = null;
        if ((uint)textTypeIndex >= LabelParams.Length) return false;
        var style = LabelParams[textTypeIndex];
        textPart = LabelObj.Copy();
        textPart.Active = true;
        var label = textPart.FindFirst<Label>()!;
        label.Pivot = style.Pivot;
        (label.Width, label.Height) = ((int)style.WidgetSize.X, (int)style.WidgetSize.Y);
        label.FontSize = style.FontSize;
        label.Effect = style.LabelEffect;
        label.Text = text;
        while (style.MaxLines > 0 && label.LineCount > style.MaxLines) label.Text = label.Text[..^1];
        Run(PlaceAtFrameEnd(textPart, style.Position));
        return true;
    }

    /// <summary>Places a part at the frame's end, after its dialog has moved it to the origin.</summary>
    static IEnumerator PlaceAtFrameEnd(SceneObject part, Vector3 place)
    {
        yield return Wait.FrameEnd;
        part.Position = place;
    }
}
