/*
 * Chooses a graphics quality by timing how long the graphics card needs for a sky. Measure opens a
 * hidden window, MillisecondsPerSky draws into a picture of fixed size, and Choose compares the
 * best time with two limits. All device objects are disposed before the window closes, because
 * they need its context.
 */
using System.Diagnostics;
using Raylib_cs;

namespace Kobura.Engine;

public static class QualityProbe
{
    private const int MeasurementCount = 4;

    private const int SkiesPerMeasurement = 3;

    /// <summary>Uses a hidden window of its own, because the game's window needs the quality when it opens.</summary>
    public static Quality Measure()
    {
        using var check = new DisplayCheck();
        Raylib.SetTraceLogLevel(TraceLogLevel.Fatal);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(64, 64, "");
        if (!Raylib.IsWindowReady())
        {
            throw new NoDisplayException("The window could not open");
        }

        try
        {
            return Choose(MillisecondsPerSky());
        }
        finally
        {
            Raylib.CloseWindow();
            // Otherwise the flag would also hide the next window.
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        }
    }

    private static double MillisecondsPerSky()
    {
        using var store = new DeviceStore(new Log());
        using var sky = new SkyPainter(store);
        using var picture = new PictureTarget(1280, 720);
        // Night selects the sky program with stars, which has more to compute than the one for
        // day.
        var atmosphere = new Atmosphere { Night = 1f };
        var view = new ViewPoint(System.Numerics.Matrix4x4.Identity, System.Numerics.Matrix4x4.Identity, default, 0);
        Rlgl.DrawRenderBatchActive();
        Gl.DrawInto(picture.Framebuffer);
        Rlgl.Viewport(0, 0, picture.Width, picture.Height);
        Rlgl.DisableDepthTest();
        double best = double.MaxValue;
        for (int i = 0; i < MeasurementCount; i++)
        {
            long began = Stopwatch.GetTimestamp();
            for (int j = 0; j < SkiesPerMeasurement; j++)
            {
                sky.Draw(view, atmosphere, 0f);
            }

            // Drawing calls return before the card is done, so the time counts only after waiting.
            WaitForDrawing();

            // The first round isn't counted, because it includes compiling the program and
            // painting the clouds. The smallest of the other three is least disturbed by other
            // work.
            best = i == 0 ? best : Math.Min(best, Stopwatch.GetElapsedTime(began).TotalMilliseconds / SkiesPerMeasurement);
        }

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Gl.DrawInto(0);
        return best;
    }

    /// <param name="milliseconds">Time for a sky of 1280x720.</param>
    internal static Quality Choose(double milliseconds) => milliseconds switch
    {
        > 1.2 => Quality.Low,
        > 0.4 => Quality.Medium,
        _ => Quality.High,
    };

    /// <summary>
    /// Reading a pixel back forces the card to finish. Raylib allocates the result, so it must be
    /// freed.
    /// </summary>
    private static unsafe void WaitForDrawing() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));
}
