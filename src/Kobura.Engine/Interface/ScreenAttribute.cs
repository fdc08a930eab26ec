/*
 * Gives a class a name that its subclasses don't inherit.
 */
namespace Kobura.Engine;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ScreenAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
