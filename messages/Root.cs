namespace Comm.Core.Api;

/// <summary>The envelope of an answer. Five calls answer with it alone.</summary>
[Message]
public partial class Root
{
    /// <summary>The outcome; 200 is success.</summary>
    public int status_code;
    public string? reason_phrase, execute_date, dialog_message, exception_file;
    public int exception_line;
    public string? error_message;

    /// <summary>The content of the answer, whatever its type.</summary>
    public virtual IMessage? Body => null;
}

/// <summary>The envelope of an answer with content.</summary>
[Message]
public partial class Root<TBody> : Root where TBody : class, IMessage, new()
{
    public TBody? body;

    public override IMessage? Body => body;
}
