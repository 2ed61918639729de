namespace Tervik.Engine.UI.Layout;

/// <summary>A component that knows how much room its object wants. Axis 0 is x and axis 1 is y, here and in all of the layout.</summary>
public interface IExtent
{
    Extent GetExtent(int axis);
}
