namespace Kobura.Server.Creations;

/// <summary>A creation as lists show it.</summary>
/// <param name="Owner">Name of who made it.</param>
public sealed record CreationRow(Creation Creation, string Owner, string Picture);
