namespace Quorel.Desktop;

static class Program
{
    static void Main()
    {
        using var window = new Window("Quorel");
        using var scene = new Scene(new SystemClock(), window.Painter, window.Touches);
        using var sample = new Sample();
        scene.Serve(FramePart.Draw, () => sample.Draw(window.Painter));
        while (!window.IsClosing)
        {
            window.Limit(Time.TargetRate);
            scene.Frame();
        }
    }
}
