namespace Quorel.Content.Templates;

/// <summary>
/// The templates of a screen, or of several that belong together. No list names the classes with this interface,
/// because the program finds them by itself.
/// </summary>
public interface ITemplates
{
    void Write(TemplateBook templates);
}
