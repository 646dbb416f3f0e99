namespace Quorel.Engine.Widgets;

/// <summary>
/// Many small sprites that fly, turn and fade. They start where the object is and stay behind when it moves on. Lengths
/// are units of the object, angles degrees, times seconds; where two values stand, each particle takes one between
/// them.
/// </summary>
public sealed class Particles : Widget
{
    struct Particle
    {
        public Vector3 Place;
        public Vector2 Speed;
        public float Age, Life, Rotation, Spin, Scale;
        public SpriteRecord Sprite;
    }

    Particle[] m_particles = [];
    readonly Random m_random = new(1);
    int m_aliveCount;
    float m_dueParticles;
    Atlas? m_atlas;

    [Authored]
    public Atlas? Atlas
    {
        get => m_atlas;
        set
        {
            m_atlas = value;
            DrawList?.SortWidgetsAgain();
        }
    }

    /// <summary>The names of the sprites; each particle takes one of them.</summary>
    [Authored]
    public string[] Sprites { get; set; } = [];

    /// <summary>The most particles that live at once.</summary>
    [Authored]
    public int MaxCount { get; set; } = 20;

    /// <summary>New particles a second while the effect plays.</summary>
    [Authored]
    public float Rate { get; set; } = 20;

    /// <summary>The size of a rectangle around the object in which particles start anywhere, as for rain.</summary>
    [Authored]
    public Vector2 Spread { get; set; }
    [Authored] public Vector2 Life { get; set; } = new(0.4f, 0.5f);
    [Authored] public Vector2 Speed { get; set; } = new(60, 120);

    /// <summary>The range of directions in which particles start; 0 is to the right, 90 up.</summary>
    [Authored]
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>The speed that particles gain each second.</summary>
    [Authored]
    public Vector2 Pull { get; set; }
    [Authored] public Vector2 Spin { get; set; }

    /// <summary>The particles' scale at the start and at the end of their life.</summary>
    [Authored]
    public Vector2 Growth { get; set; } = Vector2.One;
    [Authored] public Colour FirstTint { get; set; } = Colour.White;
    [Authored] public Colour LastTint { get; set; } = Colour.Clear;
    public bool IsStopped { get; private set; } = true;

    public void Play() => IsStopped = false;

    /// <summary>Stops making new particles; those that fly live on to their end.</summary>
    public void Stop() => IsStopped = true;

    public void Emit(int particleCount)
    {
        if (m_particles.Length < MaxCount) Array.Resize(ref m_particles, MaxCount);
        for (; particleCount > 0 && m_aliveCount < MaxCount; particleCount--)
        {
            if (Sprites.Length == 0 || Atlas?.Find(Sprites[m_random.Next(Sprites.Length)]) is not { } sprite) return;
            var (sin, cos) = MathF.SinCos(RandomIn(Direction) * MathF.PI / 180);
            m_particles[m_aliveCount++] = new()
            {
                Place = Object.ScenePosition + new Vector3(RandomOffset(Spread.X), RandomOffset(Spread.Y), 0)
                    * Object.SceneScale,
                Speed = new Vector2(cos, sin) * RandomIn(Speed), Life = RandomIn(Life), Spin = RandomIn(Spin),
                Rotation = Spin == default ? 0 : RandomIn(new(0, 360)), Scale = Object.SceneScale.Y, Sprite = sprite,
            };
        }
        Redraw();
    }

    float RandomOffset(float length) => length == 0 ? 0 : length * (m_random.NextSingle() - 0.5f);
    float RandomIn(Vector2 range) => range.X + (range.Y - range.X) * m_random.NextSingle();

    /// <summary>Moves the effect on, as if it had played for some seconds already.</summary>
    public void SkipAhead(float seconds)
    {
        for (float step = Time.LongestParticleStep; seconds > 0; seconds -= step) UpdateParticles(step);
    }

    protected override void Tick(float step) => UpdateParticles(MathF.Min(step, Time.LongestParticleStep));

    void UpdateParticles(float step)
    {
        if (!IsStopped)
        {
            m_dueParticles += step * Rate;
            if (m_dueParticles >= 1) Emit((int)m_dueParticles);
            m_dueParticles -= MathF.Floor(m_dueParticles);
        }
        if (m_aliveCount == 0) return;
        for (int i = m_aliveCount - 1; i >= 0; i--)
        {
            ref var particle = ref m_particles[i];
            particle.Age += step;
            if (particle.Age >= particle.Life)
            {
                particle = m_particles[--m_aliveCount];
                continue;
            }
            particle.Speed += Pull * step;
            particle.Place += new Vector3(particle.Speed * (particle.Scale * step), 0);
            particle.Rotation += particle.Spin * step;
        }
        Redraw();
    }

    protected override void Hidden()
    {
        base.Hidden();
        m_aliveCount = 0;
    }

    protected internal override Texture? SourceTexture => m_atlas?.Texture;
    protected internal override int CountQuads() => m_aliveCount == 0 ? 0 : MaxCount;

    protected internal override int WriteQuads(Span<Vertex> corners)
    {
        for (int i = 0; i < m_aliveCount; i++)
        {
            ref readonly var particle = ref m_particles[i];
            float ageShare = particle.Age / particle.Life,
                size = particle.Scale * (Growth.X + (Growth.Y - Growth.X) * ageShare) / m_atlas!.PixelsPerUnit / 2;
            var (sin, cos) = MathF.SinCos(particle.Rotation * MathF.PI / 180);
            var right = new Vector3(cos, sin, 0) * (particle.Sprite.Width * size);
            var up = new Vector3(-sin, cos, 0) * (particle.Sprite.Height * size);
            var (texture, sprite) = (m_atlas.Texture, particle.Sprite);
            var quad = Quads.At(corners, i);
            Quads.Set(quad, 0, 0, 0, 0, sprite.X / texture.Width, sprite.Y / texture.Height,
                (sprite.X + sprite.Width) / texture.Width, (sprite.Y + sprite.Height) / texture.Height,
                Tint * Colour.Lerp(FirstTint, LastTint, ageShare));
            quad[0].Place = particle.Place - right - up;
            quad[1].Place = particle.Place - right + up;
            quad[2].Place = particle.Place + right + up;
            quad[3].Place = particle.Place + right - up;
        }
        return m_aliveCount;
    }

    // Particles don't follow their object: the corners were written in the scene's units.
    protected internal override void MoveToScene(Span<Vertex> corners) { }
    protected internal override bool IsScaledAway => false;
}
