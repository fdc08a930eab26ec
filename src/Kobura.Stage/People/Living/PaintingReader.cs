using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Finds what players painted: gives a function that reads it on any thread, and null for a picture that is gone or damaged. Mark a
/// static one with [Listed].
/// </summary>
public sealed record PaintingReader(Func<World, PaintedPart, string, Func<Picture?>> Find)
{
    internal static Func<Picture?> Of(World world, PaintedPart part, string name) => Stage.Doors.All<PaintingReader>()[0].Find(world, part, name);
}
