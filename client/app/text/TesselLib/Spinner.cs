namespace TesselLib;

/// <summary>A ring of equal sprites along which a bright one runs, while the player has to wait.</summary>
public sealed class Spinner : Component
{
    public enum EnSpinDir { Clockwise, CounterClockwise }

    [Authored] public Atlas? Atlas;
    [Authored] public string SpriteName = "";
    [Authored] public int Count, OneHeight, OneWidth, Depth;

    /// <summary>The distance from the centre to each sprite.</summary>
    [Authored] public float Radius;

    /// <summary>The angle of the whole ring, in degrees.</summary>
    [Authored] public float Rotate;

    /// <summary>How much darker each sprite gets in a frame, in greys from 0 to 1.</summary>
    [Authored] public float Speed;
    [Authored] public float ColorUpper, ColorLower;
    [Authored] public EnSpinDir SpinDir;

    /// <summary>Whether the ring is built anew in the next frame.</summary>
    [Authored] public bool MakeFlg;
    ref bool MustBuildAnew => ref MakeFlg;

    readonly List<(Sprite Sprite, SceneObject Pivot)> m_spriteAry = [];
    float[] m_greyLevels = [];

    [ForPatches] public bool IsMakedSpinner() => Object.Children.Count > 0;

    public void Remove()
    {
        foreach (var (_, pivot) in m_spriteAry) pivot.Discard();
        m_spriteAry.Clear();
    }

    protected override void Tick(float step)
    {
        if (MustBuildAnew)
        {
            Remove();
            Make();
            MustBuildAnew = false;
        }
        for (int i = 0; i < m_spriteAry.Count; i++)
        {
            m_greyLevels[i] -= Speed;
            if (m_greyLevels[i] < ColorLower) m_greyLevels[i] = ColorUpper;
            m_spriteAry[i].Sprite.Tint = Grey(m_greyLevels[i]);
        }
    }

    void Make()
    {
        m_greyLevels = new float[Math.Max(0, Count)];
        for (int i = 0; i < Count; i++)
        {
            int ringIndex = SpinDir == EnSpinDir.Clockwise ? i : Count - 1 - i;
            var pivot = new SceneObject("Pivot", Object)
            {
                Rotation = Angles.FromDegrees(new(0, 0, 360f / Count * ringIndex))
            };
            var sprite = new SceneObject("Sprite", pivot) { Position = new(0, Radius, 0) }.Add<Sprite>();
            sprite.Atlas = Atlas;
            sprite.Name = SpriteName;
            (sprite.Width, sprite.Height) = (OneWidth, OneHeight); // the size of each sprite
            sprite.Depth = Depth;
            m_greyLevels[i] = ColorUpper - (ColorUpper - ColorLower) / Count * i;
            m_spriteAry.Add((sprite, pivot));
        }
        Object.Rotation = Angles.FromDegrees(new(0, 0, Rotate));
    }

    static Colour Grey(float grey)
    {
        byte level = (byte)(Math.Clamp(grey, 0, 1) * 255 + 0.5f);
        return new(level, level, level);
    }
}
