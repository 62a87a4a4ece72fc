#pragma state vertex=shadow

void main() {
}
