namespace Quorel.Features.Story;

/// <summary>The credits of a part of the story, and how they keep to their song.</summary>
public sealed class StaffRollDataAsset
{
    public List<StaffRollLabelData> labelList = [];

    /// <summary>The song's number in the jukebox.</summary>
    public int music;
    public string cueName = "";

    /// <summary>Seconds: the song's, until the title stands, until the roll begins, and after it has stopped.</summary>
    public float length, titleScrollTime, introTime, aidleTime;
}

/// <summary>One line.</summary>
public sealed class StaffRollLabelData
{
    /// <summary>Units below the title.</summary>
    public int row;

    /// <summary>head, role or name.</summary>
    public string place = "";
    public string body = "";
}
