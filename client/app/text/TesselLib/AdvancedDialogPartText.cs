namespace TesselLib;

/// <summary>Makes labels for dialogs, in the styles that are written down here.</summary>
public sealed class AdvancedDialogPartText : Component
{
    [Authored]
    public sealed class UILabelParams
    {
        /// <summary>For authors, as <see cref="SampleText"/> is.</summary>
        public string Description = "", SampleText = "";

        /// <summary>In the dialog's part that it is put into.</summary>
        public Vector3 Position;

        /// <summary>What goes beyond is cut off; 0 for no limit.</summary>
        public int MaxLines;
        public Vector2 WidgetSize;
        public int FontSize;
        public TextEffect LabelEffect;
        public Pivot Pivot;
    }

    [Authored] public Template LabelObj = null!;
    [Authored] public UILabelParams[] LabelParams = [];

    protected override void Made() => AdvancedDialogBase.CheckPreview(Object);

    /// <summary>False when there is no such style.</summary>
    public bool MakeTextPart(int textTypeIndex, string text, out SceneObject? textPart)
    {
        textPart = null;
        if ((uint)textTypeIndex >= LabelParams.Length) return false;
        var style = LabelParams[textTypeIndex];
        textPart = LabelObj.Copy();
        textPart.Active = true;
        var label = textPart.First<Label>()!;
        (label.Pivot, label.Width, label.Height) = (style.Pivot, (int)style.WidgetSize.X, (int)style.WidgetSize.Y);
        (label.FontSize, label.Effect, label.Text) = (style.FontSize, style.LabelEffect, text);
        while (style.MaxLines > 0 && label.Lines > style.MaxLines) label.Text = label.Text[..^1];
        Run(Place(textPart, style.Position));
        return true;
    }

    /// <summary>Putting the part into its dialog in this frame moves it to the origin there.</summary>
    static IEnumerator Place(SceneObject part, Vector3 place)
    {
        yield return Wait.FrameEnd;
        part.Place = place;
    }
}
