namespace Tervik.SDK;

/// <summary>A record that saves itself into a <typeparamref name="T"/> and reads itself back.</summary>
public interface ISerializable<T>
{
    T Serialize();

    void Deserialize(T data);
}
