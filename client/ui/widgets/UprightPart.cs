namespace Quorel.Ui.Widgets;

/// <summary>Gives its object another place and another size in upright windows, and a grid other cells.</summary>
public sealed class UprightPart : WindowFit
{
    /// <summary>How far the upright place lies from the usual one.</summary>
    [Authored] public Vector2 UprightOffset { get; set; }

    /// <summary>How much nearer to the camera the object is in upright windows, on a stage with depth.</summary>
    [Authored] public float UprightShiftToCamera { get; set; }

    /// <summary>How much larger the object is in upright windows.</summary>
    [Authored] public float UprightScale { get; set; } = 1;

    /// <summary>
    /// The width and height that the object gets when the window changes between wide and upright; 0 where they stay.
    /// </summary>
    [Authored] public Vector2 SizeInOtherShape { get; set; }

    const int AllInOneLine = -1;

    /// <summary>
    /// How many cells a grid has in each line after the window changes between wide and upright; 0 when as many as now.
    /// </summary>
    [Authored] public int CellsPerLineInOtherShape { get; set; }

    /// <summary>
    /// Whether the object has its place and size for upright windows now. Copies of the object take this over, since
    /// they get the same place and size.
    /// </summary>
    [Authored] bool IsAtUprightPlace { get; set; }

    /// <summary>Changes how far the place in upright windows lies from the usual one.</summary>
    public void SetUprightOffset(Vector2 offset)
    {
        var oldOffset = UprightOffset;
        UprightOffset = offset;
        if (IsAtUprightPlace) Object.Position += new Vector3(offset - oldOffset, 0);
    }

    /// <summary>Reduces the height that the object gets when the window changes between wide and upright.</summary>
    public void ReduceHeightInOtherWindowShape(float reduction) => SizeInOtherShape -= new Vector2(0, reduction);

    protected override void Fit(float width, float height)
    {
        bool wasUpright = IsAtUprightPlace, isUpright = height > MinUprightHeight;
        if (isUpright == wasUpright) return;
        IsAtUprightPlace = isUpright;
        var uprightOffset = new Vector3(UprightOffset, -UprightShiftToCamera);
        if (uprightOffset != default) Object.Position += isUpright ? uprightOffset : -uprightOffset;
        if (UprightScale != 1)
        {
            float scaleChange = isUpright ? UprightScale : 1 / UprightScale;
            Object.Scale *= new Vector3(scaleChange, scaleChange, 1);
        }
        int newCellsPerLine = CellsPerLineInOtherShape;
        bool hasOtherSize = SizeInOtherShape != default;
        if (!hasOtherSize && newCellsPerLine == 0) return;
        if (Object.Get<Grid>() is { } grid)
        {
            (grid.CellWidth, grid.CellHeight) = SwapSize(grid.CellWidth, grid.CellHeight);
            if (newCellsPerLine != 0)
            {
                CellsPerLineInOtherShape = grid.PerLine > 0 ? grid.PerLine : AllInOneLine;
                grid.PerLine = Math.Max(0, newCellsPerLine);
            }
            grid.ArrangeSoon();
        }
        else if (Object.Get<Widget>() is { } widget)
        {
            (widget.Width, widget.Height) = SwapSize(widget.Width, widget.Height);
            (widget as Label)?.ShrinkAgain();
            Object.Parent?.Get<Arrangement>()?.ArrangeSoon();
        }
    }

    /// <summary>
    /// Returns the size for the window's new shape, and keeps the given one for when the window changes back. A side of
    /// 0 stays as it is.
    /// </summary>
    (float W, float H) SwapSize(float width, float height)
    {
        Vector2 newSize = SizeInOtherShape;
        bool widthChanges = newSize.X > 0, heightChanges = newSize.Y > 0;
        SizeInOtherShape = new(widthChanges ? width : 0, heightChanges ? height : 0);
        return (widthChanges ? newSize.X : width, heightChanges ? newSize.Y : height);
    }
}
