namespace Quorel.Engine.Widgets;

/// <summary>Where lines stand in their label; Auto follows the label's pivot.</summary>
public enum TextAlign { Auto, Left, Centre, Right }

/// <summary>
/// What a label's size does when its text changes. Lines break at the label's width unless the width follows.
/// </summary>
public enum TextFit { Fixed, FollowHeight, FollowText }

/// <summary>What is drawn behind the letters, in the effect colour.</summary>
public enum TextEffect { None, Outline, Shadow }
