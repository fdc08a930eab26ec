namespace Kobura.Engine;

/// <summary>Children from top to bottom, each as wide as the column unless told otherwise.</summary>
public class Column() : Stack(down: true, Align.Stretch);
