namespace Quorel.Features.Lesson;

/// <summary>A chest with a thing that was found, and how many.</summary>
public sealed class LessonFind : Component
{
    /// <summary>How high a thing jumps, in units of the scene.</summary>
    const float Bow = 0.12f;

    [Authored] SceneObject m_thing = null!;
    [Authored] Picture m_imgDrop = null!;
    [Authored] Label m_labelNum = null!;
    [Authored, Plays("Before", "Change", "After")] Animator m_chest = null!;

    /// <summary>
    /// Puts each kind of thing into one closed chest, with its count. What an event gives lies in the chests behind the
    /// finds.
    /// </summary>
    /// <returns>The chests that hold something.</returns>
    public static (LessonFind[] Found, LessonFind[] Given) Fill(LessonFind[] places, ItemEventInfoObject[] found,
        ItemEventInfoObject[] given, Tag tagName)
    {
        int kept = Math.Min(given.Length, places.Length);
        var first = Fill(places[..^kept], found, tagName);
        return (first, Fill(places[first.Length..], given, tagName));
    }

    static LessonFind[] Fill(LessonFind[] places, ItemEventInfoObject[] found, Tag tagName)
    {
        var sums = found.GroupBy(static item => (item.type, item.option_id))
            .Select(static same => (same.Key.type, same.Key.option_id, num: same.Sum(static item => item.num)))
            .ToList();
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Object.Active = i < sums.Count;
            if (i >= sums.Count) continue;
            places[i].m_imgDrop.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(sums[i].type,
                sums[i].option_id), tagName);
            places[i].m_labelNum.Text = Common.Quantity.Text(sums[i].num);
            places[i].m_several = sums[i].num > 1;
            places[i].m_name = SysString.GetRewardItem(sums[i].type, sums[i].option_id, SysString.CardNameType.Default,
                SysString.TitleNameType.OneLine);
            places[i].Shut();
        }
        return places[..Math.Min(sums.Count, places.Length)];
    }

    /// <summary>Returns the names of the things in these chests.</summary>
    public static string NamesIn(LessonFind[] chests) => string.Join(", ", chests.Select(static chest => chest.m_name));

    string m_name = "";
    bool m_several;

    /// <summary>Shows the count, unless the thing came alone.</summary>
    public void CountSeveral() => m_labelNum.Object.Active = m_several;

    /// <returns>The seconds until the chest is open.</returns>
    public float Open()
    {
        m_chest.Play("Change", 0);
        return m_chest.Length;
    }

    public void ShowOpen() => m_chest.Play("After");
    public void Shut() => m_chest.Play("Before");

    /// <param name="from">The place where the chest's thing lay.</param>
    /// <param name="way">How much of the jump is done, from 0 to 1.</param>
    public void Jump(Vector3 from, LessonFind into, float way) =>
        m_thing.ScenePlace = Vector3.Lerp(from, into.Object.ScenePlace, way)
            + new Vector3(0, Bow * MathF.Sin(MathF.PI * way), 0);

    public Vector3 ThingPlace => m_thing.ScenePlace;
}
