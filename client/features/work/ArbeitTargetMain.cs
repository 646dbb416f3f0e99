/*
 * Sets a target's picture by sprite name; a number is padded to two digits, so 7 gives "Target07".
 */
namespace Quorel.Features.Work;

/// <summary>The picture of a target.</summary>
public sealed class ArbeitTargetMain : Component
{
    [Authored] Sprite m_picture = null!;

    public static string GetSpriteName(int index) => $"Target{index:00}";
    public void SetSpriteName(int index) => SetSpriteName(GetSpriteName(index));
    public void SetSpriteName(string name) => m_picture.Name = name;
}
