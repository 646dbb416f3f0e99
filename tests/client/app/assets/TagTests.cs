/*
 * Checks how tags decide the life of scene objects: an object goes when the last of its tags is
 * released, while AppTag.Static and AppTag.Singleton hold theirs even through ReleaseAll. The
 * constructor gives each test a new scene with an AppTagManager, which the static calls need, and
 * Dispose ends the scene. AppTagPointer, tested last, counts holds without any object.
 */
using Quorel.Assets;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Assets;

[Collection("scene")]
public sealed class TagTests : IDisposable
{
    static readonly Tag s_tagA = new("A"), s_tagB = new("B"), s_tagC = new("C");
    readonly Scene m_scene = new(new ManualClock(), new SilentPainter(), new ManualTouches());

    public TagTests() => new SceneObject("App").Add<AppTagManager>();
    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void Releasing_a_tag_ends_its_objects_and_no_others()
    {
        SceneObject sharedObject = new("shared"), otherObject = new("other");
        SceneObject staticObject = new("static"), singletonObject = new("singleton");
        AppTagManager.Attach(sharedObject, s_tagA);
        AppTagManager.Attach(sharedObject, s_tagB);
        AppTagManager.Attach(otherObject, s_tagC);
        AppTagManager.Attach(staticObject, AppTag.Static);
        AppTagManager.Attach(singletonObject, AppTag.Singleton);
        // Five attachments make four entries, because the shared object has one entry for both its
        // tags.
        Assert.Equal(4, AppTagManager.Tags.Count);

        // The shared object still has tag B after this, so it must stay until B is released too.
        AppTagManager.ReleaseTags(s_tagA);
        AppTagManager.ReleaseTags(AppTag.Static);
        Assert.False(sharedObject.IsDiscarded || staticObject.IsDiscarded);
        AppTagManager.ReleaseTags(s_tagB);
        Assert.True(sharedObject.IsDiscarded);

        // This object ends without a release of its tag; after the next frame its entry must be
        // gone as well.
        otherObject.Discard();
        m_scene.RunFrame();
        Assert.Equal([staticObject, singletonObject], AppTagManager.Tags.Select(tag => tag.Object));
        AppTagManager.ReleaseAll();
        Assert.False(staticObject.IsDiscarded || singletonObject.IsDiscarded);
    }

    [Fact]
    public void The_innermost_scope_names_the_owner()
    {
        using (AppTagManager.CreateLocal(s_tagA))
        {
            using (AppTagManager.CreateLocal(s_tagB)) Assert.Equal(s_tagB, AppTagManager.Tag);
            Assert.Equal(s_tagA, AppTagManager.Tag);
        }
        Assert.Null(AppTagManager.Tag);

        var parent = new SceneObject("parent");
        AppTagManager.Attach(parent, s_tagA);
        Assert.Equal(s_tagA, AppTag.GetParentTagName(new SceneObject("child", parent)));
        // Without a tagged parent the answer is Dynamic, not null.
        Assert.Equal(AppTag.Dynamic, AppTag.GetParentTagName(new SceneObject("loose")));
    }

    [Fact]
    public void The_last_hold_to_go_is_noticed()
    {
        int endCount = 0;
        var tagHolds = new AppTagPointer(() => endCount++);
        tagHolds.Add(s_tagA);
        tagHolds.Add(s_tagA);
        tagHolds.Sub(s_tagA);
        Assert.True(tagHolds.IsUse);
        Assert.Equal(0, endCount);
        tagHolds.Sub(s_tagA);
        Assert.False(tagHolds.IsUse);
        Assert.Equal(1, endCount);
        Tag? noTag = null;
        // A null tag is ignored and doesn't report the end a second time.
        tagHolds.Sub(noTag);
        Assert.Equal(1, endCount);
        Tag tagWithoutHold = s_tagB;
        // Unlike Sub with null, Clear calls back even though this tag never had a hold.
        tagHolds.Clear(tagWithoutHold);
        Assert.Equal(2, endCount);
    }
}
