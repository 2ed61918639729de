/*
 * Lets callers read an object's integer ID without knowing its class.
 */
namespace Tervik.SDK.Objects;

public interface IGotID
{
    int ID { get; }
}
