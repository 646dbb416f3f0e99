namespace TesselLib;

/// <summary>
/// One look of a box: its frame, the windows for its body, its buttons and its decoration. Sizes are in the units of
/// the interface.
/// </summary>
[Authored]
public sealed class DialogBoxType
{
    /// <summary>A sprite and how it is shown.</summary>
    [Authored]
    public class Decoration
    {
        public string Name = "";
        public Vector3 Position;
        public int Depth;
        public Convenience.Size WidgetSize = new();
        public Atlas? Atlas;
        public string SpriteName = "";
        public SpriteKind SpriteType;

        /// <summary>Whether left and right are exchanged.</summary>
        public bool SpriteFlip;
        public Colour SpriteColor = Colour.White;
    }

    /// <summary>A button. Callers give its action by its name.</summary>
    [Authored]
    public sealed class Button : Decoration
    {
        /// <summary>A small sprite over the button, such as its writing.</summary>
        public Decoration? TagInfo;
    }

    /// <summary>A window for the body, and its scroll bar.</summary>
    [Authored]
    public sealed class ScrollViewParam
    {
        public string Brief = "";
        public Atlas? Atlas;
        public string ForeSpriteName = "", BackSpriteName = "";
        public Vector2 Offset, Softness;
        public Area ViewRect;
        public Vector3 ScrollBarPos;
        public Convenience.Size ScrollBarSize = new();
    }

    /// <summary>The purpose of this look, in the author's words.</summary>
    public string Brief = "";
    public Atlas? BaseSpriteAtlas;
    public string BaseSpriteName = "";
    public Convenience.Size BaseSpriteSize = new();
    public ScrollViewParam[] ScrollViewParams = [];
    public Vector3 TitleElementPos;
    public Button[] Buttons = [];
    public Decoration[] Decorations = [];
}
