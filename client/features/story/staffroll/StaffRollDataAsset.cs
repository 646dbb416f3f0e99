namespace Quorel.Features.Story.Staffroll;

/// <summary>The credits of a part of the story, and how they keep time with their song.</summary>
public sealed class StaffRollDataAsset
{
    public List<StaffRollLabelData> labelList = [];

    /// <summary>The songs, of which only the first is played.</summary>
    public List<StaffRollBGMData> bgmList = [];

    /// <summary>Animations that start when the credits have risen by a given way.</summary>
    public List<StaffRollAnimationData> animationList = [];
    public List<StaffRollTemplateData> templateList = [];

    /// <summary>Animations that start before the credits rise.</summary>
    public List<StaffRollIntroData> introList = [];
}

/// <summary>A line of the credits.</summary>
public sealed class StaffRollLabelData
{
    /// <summary>How far the line stands below the title's page, in units.</summary>
    public int row;

    /// <summary>The kind of line: head, role or name.</summary>
    public string place = "";
    public string body = "";
}

public sealed class StaffRollBGMData
{
    public string path = "", cueName = "";
    public bool streaming;

    /// <summary>The length of the song, in seconds.</summary>
    public float length;

    /// <summary>Seconds until the title has risen to its place.</summary>
    public float titleScrollTime;

    /// <summary>Seconds until the credits begin to rise.</summary>
    public float introTime;

    /// <summary>Seconds of music that are left when the credits have stopped.</summary>
    public float aidleTime;
}

/// <summary>A state of one of a template's animators, which are numbered from 1.</summary>
public class StaffRollClip
{
    public int templateNo, animIdx;
    public string clipName = "";
}

public sealed class StaffRollAnimationData : StaffRollClip
{
    public float startPixel;
}

public sealed class StaffRollIntroData : StaffRollClip
{
    public float startTime;
}

public sealed class StaffRollTemplateData
{
    public int templateNo;

    /// <summary>The name of the object that gets the template as its child, and the path of the template.</summary>
    public string targetPath = "", resourcePath = "";
}
