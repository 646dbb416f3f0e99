namespace Quorel.Content.Templates;

/// <summary>The templates of a screen or a family. Every class that implements it is found by itself.</summary>
public interface ITemplates
{
    void Write(TemplateBook book);
}
