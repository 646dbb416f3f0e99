namespace Quorel.Features.Cutscene.Tables;

// What labels on the stage say, and how each kind of label looks.

public class ReelShowLabelData
{
    public int id;
    public string text = "";
}

public class ReelShowLabelInfoLabel
{
    public int id;
    public string filePath = "";
    public int fontSize, width, height;
}

public abstract class ShowLabelInfoTable<TRow> : CutsceneTable<TRow> where TRow : ReelShowLabelInfoLabel
{
    public TRow?[]? labelList = [];

    protected override TRow?[]? Rows { get => labelList; set => labelList = value; }

    [ForPatches] public void AddLabel(TRow row) => Add(row);
}
