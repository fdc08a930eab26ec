using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Finds players' paintings. The function that it returns can run on any thread, and gives null for a missing or damaged file. The game has one
/// reader, in a static field marked with [Listed].
/// </summary>
public sealed record PaintingReader(Func<World, PaintedPart, string, Func<Picture?>> Find)
{
    internal static Func<Picture?> Of(World world, PaintedPart part, string name) => Stage.Doors.All<PaintingReader>()[0].Find(world, part, name);
}
