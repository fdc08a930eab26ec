namespace Kobura.Server.Creations;

/// <param name="Total">How many there are on all pages.</param>
public sealed record CreationPage(int Total, IReadOnlyList<CreationRow> Rows);
