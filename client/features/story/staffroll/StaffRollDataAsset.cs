namespace Quorel.Features.Story.Staffroll;

/// <summary>The credits of a part of the story, and how they keep to their song.</summary>
public sealed class StaffRollDataAsset
{
    public List<StaffRollLabelData> labelList = [];

    /// <summary>Only the first is played.</summary>
    public List<StaffRollBGMData> bgmList = [];

    /// <summary>What happens when the credits have come so far.</summary>
    public List<StaffRollAnimationData> animationList = [];
    public List<StaffRollTemplateData> templateList = [];

    /// <summary>What happens before they rise.</summary>
    public List<StaffRollIntroData> introList = [];
}

/// <summary>One line.</summary>
public sealed class StaffRollLabelData
{
    /// <summary>Units below the title's page.</summary>
    public int row;

    /// <summary>head, role or name.</summary>
    public string place = "";
    public string body = "";
}

public sealed class StaffRollBGMData
{
    public string path = "", cueName = "";
    public bool streaming;

    /// <summary>
    /// Seconds: the song's, until the title stands, until the roll begins, and of music that is left when it has
    /// stopped.
    /// </summary>
    public float length, titleScrollTime, introTime, aidleTime;
}

/// <summary>A state of one of a template's animators, which count from 1.</summary>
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

    /// <summary>Where it is put, and what.</summary>
    public string targetPath = "", resourcePath = "";
}
