namespace Tervik.SDK;

/// <summary>A member of a set of named values that other libraries may extend.</summary>
public interface IEnum<T>
{
    T? Value { get; }
}
