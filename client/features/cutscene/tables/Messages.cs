namespace Quorel.Features.Cutscene.Tables;

// What balloons say, and how the balloons look.

public class ReelMessageDataScriptableData
{
    public int messageId;
    public string message = "";
}

public class ReelMessageInfoScriptableData
{
    public string messageType = "", filePath = "";
}
