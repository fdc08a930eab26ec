namespace Kobura.Stage.Things;

internal enum Going
{
    /// <summary>On wings or fins, above the ground.</summary>
    Hovers,

    Hops,

    /// <summary>On many legs or arms.</summary>
    Scuttles,

    /// <summary>From side to side, as a starfish would.</summary>
    Waddles,
}
