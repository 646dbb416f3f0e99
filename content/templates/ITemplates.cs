namespace Quorel.Content.Templates;

/// <summary>The templates of a screen or a family. Every class with this interface is found without a list.</summary>
public interface ITemplates
{
    void Write(TemplateBook book);
}
