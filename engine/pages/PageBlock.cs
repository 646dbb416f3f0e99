namespace Quorel.Engine.Pages;

public enum BlockKind { Title, Heading, Text, Item, Note, Button, Picture, Rule }

/// <summary>What stands below the last thing on a page.</summary>
/// <param name="Text">With colour marks, as labels know them.</param>
/// <param name="Link">Where a tap on it leads.</param>
/// <param name="Picture">The address of a picture.</param>
public sealed record PageBlock(BlockKind Kind, string Text = "", string? Link = null, string? Picture = null);
