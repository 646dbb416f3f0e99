namespace Quorel.Engine.Pages;

public enum BlockKind { Title, Heading, Text, Item, Note, Button, Picture, Line }

/// <summary>One part of a page, such as a paragraph or a picture. Blocks stand below each other.</summary>
/// <param name="Text">The text, with colour marks as labels know them.</param>
/// <param name="Link">The address to which a tap on the block leads.</param>
/// <param name="Picture">The address of a picture.</param>
public sealed record PageBlock(BlockKind Kind, string Text = "", string? Link = null, string? Picture = null);
