/*
 * Splits HTML into tags and stretches of text in one pass, without building a tree. Read hands
 * text to AddText, which gathers it in m_text, and tags to HandleTag, which sets the kind and link
 * of the block under way. EndBlock stores that block and clears text and link. As m_blocks is
 * never emptied, a reader serves one page; PageView makes a new one for each.
 */
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Quorel.Engine.Text;

namespace Quorel.Engine.Pages;

/// <summary>
/// Reads the plain part of HTML: headings, paragraphs, lists, links, pictures. Whatever else a page holds is left out,
/// scripts and styles first of all; words within unknown marks stay.
/// </summary>
/// <param name="linkColour">The colour of links, as "RRGGBB"; <paramref name="strongColour"/> is that of strong
/// words.</param>
public sealed partial class PageReader(string linkColour, string strongColour)
{
    readonly List<PageBlock> m_blocks = [];
    readonly StringBuilder m_text = new();
    BlockKind m_blockKind = BlockKind.Text;
    string? m_link;

    public IReadOnlyList<PageBlock> Read(string html)
    {
        // What is hidden goes first: otherwise the words of a script would match as text.
        foreach (Match part in PartPattern().Matches(HiddenPattern().Replace(html, "")))
        {
            if (part.Groups["text"] is { Success: true } text) AddText(text.Value);
            else
                HandleTag(part.Groups["name"].Value.ToLowerInvariant(),
                    part.Groups["slash"].Length > 0, part.Groups["attributes"].Value);
        }
        // The last block may have no later tag to end it.
        EndBlock();
        return m_blocks;
    }

    void AddText(string text)
    {
        // Decoded only after the tags are split off, so an escaped angle bracket stays text, and
        // before blanks are collapsed, so non-breaking ones count too.
        var words = BlankPattern().Replace(WebUtility.HtmlDecode(text), " ");
        // Blanks also collapse across tags: "one " and " two" on either side of an unknown tag
        // give "one two".
        if (m_text.Length == 0 || m_text[^1] is ' ' or '\n') words = words.TrimStart();
        m_text.Append(words);
    }

    void HandleTag(string name, bool isClosing, string attributes)
    {
        switch (name)
        {
            // A closing tag begins a Text block, so loose words after a heading don't become part
            // of it.
            case "h1": BeginBlock(isClosing ? BlockKind.Text : BlockKind.Title); break;
            case "h2" or "h3": BeginBlock(isClosing ? BlockKind.Text : BlockKind.Heading); break;
            case "li": BeginBlock(isClosing ? BlockKind.Text : BlockKind.Item); break;
            case "small": BeginBlock(isClosing ? BlockKind.Text : BlockKind.Note); break;
            case "p" or "div" or "section" or "ul" or "ol" or "header" or "footer" or "main" or "article":
                BeginBlock(BlockKind.Text);
                break;
            case "br": m_text.Append('\n'); break;
            case "b" or "strong": m_text.Append(isClosing ? TextLayout.EndOfColour : $"[{strongColour}]"); break;
            case "hr":
                EndBlock();
                m_blocks.Add(new(BlockKind.Line));
                break;
            case "img" when AttributeValue(attributes, "src") is { } source:
                EndBlock();
                m_blocks.Add(new(BlockKind.Picture, Link: m_link, Picture: source));
                break;
            case "a" when !isClosing && AttributeValue(attributes, "href") is { } address:
                // A block has one link at the most, so a second link begins a block of its own.
                bool isButton = AttributeValue(attributes, "class") == "button";
                if (isButton || m_link != null && m_text.Length > 0)
                    BeginBlock(isButton ? BlockKind.Button : m_blockKind);
                // Set after BeginBlock, which clears the link. Words that stand before the link in
                // the same block lead there too.
                m_link = address;
                if (!isButton) m_text.Append($"[{linkColour}]");
                break;
            // A closing tag has no class, so the block's kind tells whether a button ends here.
            case "a" when isClosing && m_blockKind == BlockKind.Button: BeginBlock(BlockKind.Text); break;
            case "a" when isClosing: m_text.Append(TextLayout.EndOfColour); break;
        }
    }

    void BeginBlock(BlockKind kind)
    {
        EndBlock();
        m_blockKind = kind;
    }

    void EndBlock()
    {
        var text = m_text.ToString().Trim();
        // Marks alone make no block: "[FF0000]" leaves nothing, as when a link holds only a
        // picture.
        if (MarksPattern().Replace(text, "").Length > 0) m_blocks.Add(new(m_blockKind, text, m_link));
        m_text.Clear();
        m_link = null;
    }

    static string? AttributeValue(string attributes, string name) =>
        AttributePattern().Matches(attributes)
            .Where(attribute => attribute.Groups["name"].Value.Equals(name, StringComparison.OrdinalIgnoreCase))
            .Select(attribute => WebUtility.HtmlDecode(attribute.Groups["value"].Value)).FirstOrDefault();

    /// <summary>
    /// The word boundary keeps "header" from matching as "head"; Singleline lets a script span
    /// several lines.
    /// </summary>
    [GeneratedRegex("<!--.*?-->|<(script|style|head|title)\\b.*?</\\1\\s*>|<!doctype[^>]*>",
        RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex HiddenPattern();

    [GeneratedRegex("<(?<slash>/?)(?<name>[a-zA-Z][a-zA-Z0-9]*)(?<attributes>[^>]*)>|(?<text>[^<]+)")]
    private static partial Regex PartPattern();

    /// <summary>
    /// Only values in double quotes match; for others AttributeValue returns null.
    /// </summary>
    [GeneratedRegex("(?<name>[a-zA-Z-]+)\\s*=\\s*\"(?<value>[^\"]*)\"")]
    private static partial Regex AttributePattern();

    [GeneratedRegex(@"\s+")]
    private static partial Regex BlankPattern();

    [GeneratedRegex(@"\[(-|[0-9A-F]{6})\]")]
    private static partial Regex MarksPattern();
}
