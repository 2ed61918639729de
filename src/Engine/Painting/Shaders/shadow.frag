#version 330

out vec4 shape;

void main()
{
    shape = vec4(0, 0, 0, 1);
}
