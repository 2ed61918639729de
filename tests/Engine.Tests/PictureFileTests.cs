/*
 * Checks that pictures survive being written as PNG and read back, that a photo can be read, and
 * that Read answers null to anything else.
 */
namespace Tervik.Engine.Tests;

public class PictureFileTests
{
    [Fact]
    public void A_picture_survives_the_way_into_a_file_and_back()
    {
        var picture = new Texture(3, 2);
        for (var i = 0; i < picture.Pixels.Length; i++)
            picture.Pixels[i] = (byte)(i * 9 + 20);
        var read = PictureFile.Read(PictureFile.WritePng(picture))!;
        Assert.Equal((3, 2), (read.Width, read.Height));
        Assert.Equal(picture.Pixels, read.Pixels);
    }

    [Fact]
    public void Photos_are_read_and_what_is_no_picture_is_refused()
    {
        var photo = Convert.FromBase64String("/9j/4AAQSkZJRgABAQAAAQABAAD/2wBDAAMCAgMCAgMDAwMEAwMEBQgFBQQEBQoHBwYIDAoMDAsKCwsNDhIQDQ4RDgsLEBYQERMUFRUVDA8XGBYUGBIUFRT/2wBDAQMEBAUEBQkFBQkUDQsNFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBT/wAARCAAEAAgDAREAAhEBAxEB/8QAFAABAAAAAAAAAAAAAAAAAAAACP/EABQQAQAAAAAAAAAAAAAAAAAAAAD/xAAVAQEBAAAAAAAAAAAAAAAAAAAHCf/EABQRAQAAAAAAAAAAAAAAAAAAAAD/2gAMAwEAAhEDEQA/ADoDFU3/2Q==");
        var read = PictureFile.Read(photo)!;
        Assert.Equal((8, 4), (read.Width, read.Height));
        // The colour is compared with a margin, as a photo need not keep exact values.
        Assert.True(read.Pixels[0] > 250 && read.Pixels[1] < 5 && read.Pixels[3] == 255);
        // A photo cut off after 20 bytes, a foreign text and no bytes at all must give null and
        // not throw.
        Assert.Null(PictureFile.Read(photo.AsSpan(0, 20)));
        Assert.Null(PictureFile.Read("<html>"u8));
        Assert.Null(PictureFile.Read([]));
    }
}
