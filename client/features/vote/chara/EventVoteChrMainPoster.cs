using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

/// <summary>It hangs all over town: a timetable with a face.</summary>
public sealed class EventVoteChrMainPoster : EventVoteChrMainBase
{
    /// <summary>How much of the picture's height the frame shows, from how far below its top.</summary>
    const float Part = 0.42f, From = 0.06f;

    [Authored] Picture m_imgPoster = null!;
    [Authored] Sprite m_plate = null!;

    public override void Init()
    {
        if (LessonMainDataAsset.PlateOf(CharaId, Tag) is { } colour) m_plate.Tint = colour;
        if (AppResourceManager.Load<Texture>(Path.PathPosterTexture, Tag) is not { } picture) return;
        float height = picture.Height * Part, width = height * m_imgPoster.Width / m_imgPoster.Height;
        m_imgPoster.Part = new(picture,
            new((picture.Width - width) / 2, picture.Height * (1 - From) - height, width, height), new(0.5f));
    }
}
