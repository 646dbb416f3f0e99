namespace Quorel.Core;

/// <summary>The warning beside the terms, and the button that opens them.</summary>
public sealed class TermsWarning : Component
{
    [Authored] public SceneObject Terms = null!;
    [Authored] public Label Warning = null!;

    public void SetBtn(Action onTerms) => TouchEvents.Of(Terms).Click = _ => onTerms();
}
