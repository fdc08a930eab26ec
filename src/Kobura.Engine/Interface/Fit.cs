/*
 * Names three ways of fitting content into an area.
 */
namespace Kobura.Engine;

public enum Fit
{
    Contain,

    Cover,

    Stretch,
}
