using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Finds players' paintings. The function that it returns can run on any thread; it reads the painting, or returns null if the file is missing or
/// damaged. The game has one of these, in a static field marked with [Listed].
/// </summary>
public sealed record PaintingReader(Func<World, PaintedPart, string, Func<Picture?>> Find)
{
    internal static Func<Picture?> Of(World world, PaintedPart part, string name) => Stage.Doors.All<PaintingReader>()[0].Find(world, part, name);
}
