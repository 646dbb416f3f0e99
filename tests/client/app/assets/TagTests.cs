using Quorel.Assets;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Assets;

[Collection("scene")]
public sealed class TagTests : IDisposable
{
    static readonly Tag s_a = new("A"), s_b = new("B"), s_c = new("C");
    readonly Scene m_scene = new(new ManualClock(), new SilentPainter(), new ManualTouches());

    public TagTests() => new SceneObject("App").Add<AppTagManager>();
    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void Releasing_a_tag_ends_its_objects_and_no_others()
    {
        SceneObject twice = new("twice"), other = new("other"), lasting = new("lasting"), single = new("single");
        AppTagManager.Attach(twice, s_a);
        AppTagManager.Attach(twice, s_b);
        AppTagManager.Attach(other, s_c);
        AppTagManager.Attach(lasting, AppTag.Static);
        AppTagManager.Attach(single, AppTag.Singleton);
        Assert.Equal(4, AppTagManager.Tags.Count);

        AppTagManager.ReleaseTags(s_a);
        AppTagManager.ReleaseTags(AppTag.Static);
        Assert.False(twice.IsDiscarded || lasting.IsDiscarded);
        AppTagManager.ReleaseTags(s_b);
        Assert.True(twice.IsDiscarded);

        other.Discard();
        m_scene.RunFrame();
        Assert.Equal([lasting, single], AppTagManager.Tags.Select(tag => tag.Object));
        AppTagManager.ReleaseAll();
        Assert.False(lasting.IsDiscarded || single.IsDiscarded);
    }

    [Fact]
    public void The_innermost_scope_names_the_owner()
    {
        using (AppTagManager.CreateLocal(s_a))
        {
            using (AppTagManager.CreateLocal(s_b)) Assert.Equal(s_b, AppTagManager.Tag);
            Assert.Equal(s_a, AppTagManager.Tag);
        }
        Assert.Null(AppTagManager.Tag);

        var parent = new SceneObject("parent");
        AppTagManager.Attach(parent, s_a);
        Assert.Equal(s_a, AppTag.GetParentTagName(new SceneObject("child", parent)));
        Assert.Equal(AppTag.Dynamic, AppTag.GetParentTagName(new SceneObject("loose")));
    }

    [Fact]
    public void The_last_hold_to_go_is_noticed()
    {
        int ends = 0;
        var holds = new AppTagPointer(() => ends++);
        holds.Add(s_a);
        holds.Add(s_a);
        holds.Sub(s_a);
        Assert.Equal((true, 0), (holds.IsUse, ends));
        holds.Sub(s_a);
        Assert.Equal((false, 1), (holds.IsUse, ends));
        holds.Sub(null);
        Assert.Equal(1, ends);
        holds.Clear(s_b);
        Assert.Equal(2, ends);
    }
}
